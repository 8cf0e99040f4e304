#pragma once

#include "core/ui/Group.h"
#include "core/ui/Panel.h"
#include "events/OpenPanelEvent.h"
#include "platform/display/Quad.h"
#include "platform/time/Tween.h"
#include "view/panels/TurnedPanel.h"

namespace olvara {

// The level chooser: pages of fifteen levels, up to the one with the next level, on which it opens.
class LevelsPanel : public Panel {
public:
    static constexpr int LEVELS_PER_PAGE = 15;

    void showPage(int number); // from 0; slides there
    int currentPage() const { return pageNo; }
    void onResize() override;

protected:
    void createChildren() override;

private:
    Ref<Group> createPage(int number) const;
    void slide(const Ref<Group>& newPage, const Ref<Group>& oldPage, int direction);
    void endSlide();

    const TurnedPanel turned{OpenPanelEvent::LEVELS_PANEL};
    int lastPage = 0;
    int pageNo = -1;
    Ref<Quad> window; // through which the pages are seen
    Ref<Group> page;
    Ref<DisplayObject> nextButton, previousButton;
    Ref<Tween> coming, leaving;
};

} // namespace olvara

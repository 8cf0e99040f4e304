#pragma once

#include "core/ui/Panel.h"
#include "core/ui/RadioGroup.h"
#include "view/components/LocaleItem.h"

#include <string>
#include <vector>

namespace olvara {

// The list of languages. A new guest meets it on the way into the first level, which begins when it closes; later it is opened
// from the settings.
//
// initObj: {fromStartScreen}
class LocalesPanel : public Panel {
public:
    inline static std::vector<std::string> SUPPORTED_LOCALES{"en"};

    void close(std::function<void()> onClose = {}) override;

protected:
    void createChildren() override;

private:
    void createRows(const class ViewParts& parts);
    void onSelect();
    bool isFromStartScreen() const { return initObj["fromStartScreen"].toFlag(); }

    std::vector<Ref<LocaleItem>> rows;
    Ref<RadioGroup> localesRadio;
};

} // namespace olvara

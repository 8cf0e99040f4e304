#pragma once

#include "core/ui/ToolTip.h"

#include <optional>
#include <string>
#include <vector>

namespace olvara {

class TouchEvent;

// When a tooltip shows and where; every part can be left out.
struct ToolTipOptions {
    std::string align = {};           // a key of AlignUtil: on which side of the finger
    std::optional<Point> offset = {}; // from the finger
    Ref<Container> parent = {};
    double delay = -1;    // seconds; -1: the usual time
    bool onClick = false; // a touch shows it too where only the mouse does otherwise
    ToolTipLook look = {};
};

// Which objects have a tooltip. It shows after the finger has rested on its object for a moment, follows it and fades when
// it leaves.
class ToolTips : public Counted {
public:
    void assign(const Ref<ToolTip>& tooltip, const Ref<DisplayObject>& target, ToolTipOptions options);
    Ref<ToolTip> of(const DisplayObject* target) const;
    void clear(const DisplayObject* target);
    void clearAll();

private:
    struct Entry {
        Weak<DisplayObject> target;
        Ref<ToolTip> tooltip;
        ToolTipOptions options;
    };

    Entry* find(const EventDispatcher* target);
    void onTouch(TouchEvent& event);
    void onRemoved(Event& event);
    void show(const Entry& entry, Point finger, bool isPress);
    void hide(const Entry& entry);
    void place(const Entry& entry, Point finger) const;

    std::vector<Entry> entries;
};

} // namespace olvara

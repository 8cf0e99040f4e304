#include "core/ui/ButtonBeside.h"

#include "platform/display/ScrollContainer.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kFingertip = 90; // units of the stage

bool isMeant(const Button& button, Point onStage) {
    const Rectangle seen = button.boundsIn(nullptr);
    const double across = std::max(0.0, kFingertip - seen.width) / 2, down = std::max(0.0, kFingertip - seen.height) / 2;
    return Rectangle{seen.x - across, seen.y - down, seen.width + 2 * across, seen.height + 2 * down}.contains(onStage);
}

Button* find(Container& view, Point onStage) {
    for (int i = view.childCount() - 1; i >= 0; --i) {
        auto* const child = dynamic_cast<Container*>(view.childAt(i).get());
        if (!child || !child->visible() || !child->touchable() || dynamic_cast<ScrollContainer*>(child))
            continue;
        if (auto* const button = dynamic_cast<Button*>(child)) {
            if (button->isEnabled() && isMeant(*button, onStage))
                return button;
        } else if (Button* const inner = find(*child, onStage)) {
            return inner;
        }
    }
    return nullptr;
}

} // namespace

Button* buttonBeside(Container& view, Point point) { return find(view, view.localToGlobal(point)); }

} // namespace olvara

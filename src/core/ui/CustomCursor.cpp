#include "core/ui/CustomCursor.h"

#include "core/Runtime.h"
#include "platform/application/NativeStage.h"
#include "platform/display/Touch.h"

#include <algorithm>
#include <vector>

namespace olvara {

namespace {

// Moves one cursor with the mouse.
class Follower : public Counted {
public:
    Weak<DisplayObject> target;
    Ref<DisplayObject> cursor;
    Point offset;
    bool hidesPointer = false;

    void onTouch(TouchEvent& event) {
        const Touch* const touch = event.touchOn(*target.get());
        if (touch && touch->phase == TouchPhase::hover)
            show(touch->global);
        else
            hide();
    }

    void hide() {
        cursor->removeFromParent();
        if (hidesPointer)
            Runtime::application().nativeStage().setPointerHidden(false);
    }

    void show(Point pointer) {
        const auto layer = CustomCursor::CURSORS_LAYER ? CustomCursor::CURSORS_LAYER.lock() : as<Container>(target.lock());
        if (!layer)
            return;
        if (cursor->parent() != layer.get())
            layer->addChild(cursor);
        cursor->setPosition(layer->globalToLocal(pointer) + offset);
        if (hidesPointer)
            Runtime::application().nativeStage().setPointerHidden(true);
    }
};

std::vector<Ref<Follower>>& followers() {
    static std::vector<Ref<Follower>> all;
    return all;
}

Ref<Follower> followerOn(const Ref<DisplayObject>& target) {
    const auto found = std::ranges::find_if(followers(), [&](const auto& one) { return target && one->target.get() == target.get(); });
    return found == followers().end() ? nullptr : *found;
}

} // namespace

void CustomCursor::setCustomCursor(const Ref<DisplayObject>& target, const Ref<DisplayObject>& cursor, Point offset, bool hidePointer) {
    removeCustomCursor(target);
    if (!target || !cursor)
        return;
    const auto follower = make<Follower>();
    follower->target = target;
    follower->cursor = cursor;
    follower->offset = offset;
    follower->hidesPointer = hidePointer;
    cursor->setTouchable(false);
    target->listen("touch", follower.get(), &Follower::onTouch);
    target->listen("removedFromStage", follower.get(), &Follower::hide);
    followers().push_back(follower);
}

void CustomCursor::removeCustomCursor(const Ref<DisplayObject>& target) {
    hideCursorTemporarily(target);
    std::erase_if(followers(), [&](const auto& one) { return !one->target || one->target.get() == target.get(); });
}

void CustomCursor::hideCursorTemporarily(const Ref<DisplayObject>& target) {
    if (const auto follower = followerOn(target)) {
        target->unlisten("touch", follower.get(), &Follower::onTouch);
        follower->hide();
    }
}

void CustomCursor::showCursorTemporarily(const Ref<DisplayObject>& target, Point point) {
    if (const auto follower = followerOn(target)) {
        target->listen("touch", follower.get(), &Follower::onTouch);
        follower->show(target->localToGlobal(point));
    }
}

} // namespace olvara

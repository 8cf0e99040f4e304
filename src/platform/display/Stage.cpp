#include "platform/display/Stage.h"

#include "platform/display/TextInput.h"
#include "platform/display/Touch.h"
#include "platform/event/Errors.h"

#include <algorithm>

namespace olvara {

Stage::Stage(Layer& layer, double width, double height) : owner(layer), size{0, 0, width, height} {}

void Stage::setStageSize(double width, double height) {
    if (size.width == width && size.height == height)
        return;
    size = {0, 0, width, height};
    dispatch("resize");
}

DisplayObject* Stage::hitTest(Point point) {
    DisplayObject* const hit = Container::hitTest(point);
    return hit ? hit : this;
}

void Stage::tellFramesTo(DisplayObject& listener) {
    if (std::ranges::none_of(frameListeners, [&](const auto& known) { return known.get() == &listener; }))
        frameListeners.emplace_back(&listener);
}

void Stage::enterFrame(double seconds) {
    const auto hears = [this](const Weak<DisplayObject>& weak) {
        DisplayObject* const listener = weak.get();
        return listener && listener->root() == this && listener->hasListener(FrameEvent::kType);
    };
    std::erase_if(frameListeners, std::not_fn(hears));
    if (frameListeners.empty())
        return;

    const auto event = make<FrameEvent>(seconds);
    const std::size_t already = frameListeners.size(); // later ones wait for the next frame
    for (std::size_t i = 0; i < already; ++i) {
        if (!hears(frameListeners[i])) // an earlier one may have taken it away
            continue;
        const Ref<DisplayObject> listener = frameListeners[i].lock();
        runGuarded([&listener, &event] { listener->dispatch(*event); });
    }
}

TextInput* Stage::keyFocus() const {
    TextInput* const input = focus.get();
    return input && input->hasFocus() ? input : nullptr;
}

void Stage::setKeyFocus(TextInput* input) {
    const Ref<TextInput> before(keyFocus()), now(input);
    focus = Weak<TextInput>(input);
    if (before)
        before->focusChanged(false);
    if (now)
        now->focusChanged(true);
    if (now)
        listen("touch", this, &Stage::onTouch);
    else
        unlisten("touch", this, &Stage::onTouch);
}

void Stage::onTouch(TouchEvent& event) {
    const TextInput* const input = keyFocus();
    const bool isElsewhere = std::ranges::any_of(
        event.touches, [&](const Touch& touch) { return touch.phase == TouchPhase::began && !(input && touch.isOn(*input)); });
    if (isElsewhere)
        setKeyFocus(nullptr);
}

} // namespace olvara

#include "core/ui/TweenedTextField.h"

#include "core/Runtime.h"
#include "core/utils/PlaySound.h"

#include <cmath>

namespace olvara {

TweenedTextField::TweenedTextField(Ref<TextField> target, std::string_view delayType, double newDuration, Transform transform,
                                   std::function<void()> complete)
    : target(std::move(target)), duration(newDuration), isForEachUnit(delayType == VARIABLE_DELAY), transform(std::move(transform)),
      complete(std::move(complete)) {
    if (duration == 0)
        duration = isForEachUnit ? VARIABLE_TWEEN_DURATION : FIXED_TWEEN_DURATION;
}

Ref<Tween> TweenedTextField::setQueuedText(double value) {
    const int goal = Value(value).toWhole();
    stop();
    if (goal == currentValue) {
        if (const auto tell = complete)
            tell();
        return nullptr;
    }
    const double seconds = isForEachUnit ? duration * std::abs(static_cast<double>(goal) - currentValue) : duration;
    const auto number = make<Number>(currentValue);
    const auto showStep = [this, number = number.get()] { show(number->value); };
    count = Runtime::application().tweens().to(*number, seconds, {{property<&Number::value>, static_cast<double>(goal)}},
                                               {.ease = ease, .owner = this, .onStep = showStep, .onComplete = complete});
    return count;
}

void TweenedTextField::setInitialText(double value) {
    stop();
    show(value);
}

void TweenedTextField::show(double value) {
    currentValue = Value(value).toWhole();
    if (target)
        target->setText(transform ? transform(currentValue) : std::to_string(currentValue));
    playSound(soundsManager, sound, 0);
}

void TweenedTextField::clear() {
    stop();
    currentValue = 0;
    if (target)
        target->setText({});
}

void TweenedTextField::setSound(std::string countSound, Weak<SoundsManager> manager) {
    sound = std::move(countSound);
    soundsManager = std::move(manager);
}

void TweenedTextField::stop() {
    if (const auto running = std::exchange(count, nullptr))
        running->kill();
}

void TweenedTextField::dispose() {
    stop();
    target = nullptr;
    transform = nullptr;
    complete = nullptr;
    soundsManager = {};
}

} // namespace olvara

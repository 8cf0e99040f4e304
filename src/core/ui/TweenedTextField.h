#pragma once

#include "platform/display/TextField.h"
#include "platform/time/Tween.h"

#include <functional>
#include <string>
#include <string_view>

namespace olvara {

class SoundsManager;

// Counts the number in a text field up or down to a new one.
class TweenedTextField : public Counted {
public:
    static constexpr const char* FIXED_DELAY = "fixedDelay";       // every count takes as long
    static constexpr const char* VARIABLE_DELAY = "variableDelay"; // every unit does
    inline static double VARIABLE_TWEEN_DURATION = 0.003;          // seconds for each unit
    inline static double FIXED_TWEEN_DURATION = 1.5;               // seconds

    using Transform = std::function<std::string(int)>; // how a number is written

    // duration 0: the usual one.
    explicit TweenedTextField(Ref<TextField> target, std::string_view delayType = VARIABLE_DELAY, double duration = 0,
                              Transform transform = {}, std::function<void()> complete = {});

    int currentValue = 0; // as it is shown

    Ref<Tween> setQueuedText(double value); // begins to count; nothing where it is shown already
    void setInitialText(double value);      // at once
    void clear();                           // no text
    void setEasing(Ease newEase) { ease = newEase; }
    void setSound(std::string countSound, Weak<SoundsManager> manager); // with every step
    const Ref<TextField>& targetTextField() const { return target; }
    void dispose();

private:
    void show(double value);
    void stop();

    Ref<TextField> target;
    double duration;
    bool isForEachUnit;
    Transform transform;
    std::function<void()> complete;
    Ease ease = Ease::linear;
    std::string sound;
    Weak<SoundsManager> soundsManager;
    Ref<Tween> count;
};

} // namespace olvara

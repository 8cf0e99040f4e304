#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"
#include "platform/time/Tween.h"

#include <functional>
#include <string>

namespace olvara {

// A bar that fills: the meter's picture is uncovered, not squeezed, as far as the value has come between the limits.
class LinearProgress : public Container {
public:
    static constexpr const char* HORIZONTAL_SCALE = "scaleX"; // to the right
    static constexpr const char* VERTICAL_SCALE = "scaleY";   // upwards
    inline static double TWEEN_DURATION = 1.5;                // seconds

    // invertDirection: to the left, or downwards.
    LinearProgress(const Ref<Texture>& bar, const Ref<Texture>& meter, Point meterPosition = {}, bool tweened = false,
                   std::string axis = HORIZONTAL_SCALE, bool invertDirection = false);

    bool tweened;                      // moves to new values
    std::function<void()> tweenUpdate; // with every step on the way

    double value() const { return shown; } // as it is seen now
    void setValue(double value);
    void setInitialValue(double value); // at once, whatever tweened says
    void setLimits(double least, double most, double current = 0);
    double minValue() const { return least; }
    double maxValue() const { return most; }

    const std::string& axis() const { return direction; }
    const Ref<Image>& meter() const { return meterImage; }
    const Ref<Image>& bar() const { return barImage; }

    Point getValuePosition(double value) const; // of the meter's moving end, in the parent's coordinates
    Point currentPosition() const { return getValuePosition(shown); }
    Point originPosition() const; // of its fixed end, in own coordinates

    void destroy(); // takes the pictures away
    void dispose() override;

private:
    double clamped(double value) const;
    double ratioOf(double value) const;
    void show(double value);

    Ref<Image> barImage, meterImage;
    bool isHorizontal, growsBackwards; // to the left, or upwards
    std::string direction;
    double length; // of the full meter
    double least = 0, most = 1, shown = 0;
    Ref<Tween> movement;
};

} // namespace olvara

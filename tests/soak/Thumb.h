#pragma once

#include "platform/display/Touch.h"
#include "tests/soak/Chance.h"

#include <functional>
#include <vector>

namespace olvara::soak {

// A real thumb on a real screen: it lands beside what it means, slips while it presses, and when it is quick the phone tells of it only
// now and then. Places are in pixels.
class Thumb {
public:
    // The phone tells of the touches that come in a frame and then shows it.
    Thumb(Chance& chance, std::function<void()> showFrame) : chance(chance), showFrame(std::move(showFrame)) {}

    bool tap(Point place);            // true if it has rested there, as with some people
    void pull(Point from, Point to);  // and lets go there
    void flick(Point from, Point to); // in that direction, as far as it happens to go
    void rest(double milliseconds);   // above the screen
    static double millimetre();

private:
    struct Report {
        double time; // milliseconds
        TouchPhase phase;
        Point place;
    };

    void glide(Point from, Point to, double milliseconds);
    void touch(const std::vector<Report>& reports);
    void restAnother(TouchPhase phase);
    Point somewhereNear(Point place);
    double between(double least, double most) { return least + chance.upTo(most - least); }

    Chance& chance;
    const std::function<void()> showFrame;
};

} // namespace olvara::soak

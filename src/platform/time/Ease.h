#pragma once

namespace olvara {

// How a movement runs: takes the elapsed part from 0 to 1 and gives the part of the way that is done.
struct Ease {
    double (*curve)(double part, double strength);
    double strength = 1.70158; // how far the "back" curves overshoot

    double operator()(double part) const { return curve(part, strength); }
    Ease with(double newStrength) const { return {curve, newStrength}; }

    static const Ease linear;
    static const Ease quadIn, quadOut, quadInOut; // quadOut is the default everywhere
    static const Ease cubicIn, cubicOut, cubicInOut;
    static const Ease backIn, backOut, backInOut;
    static const Ease elasticOut;
};

} // namespace olvara

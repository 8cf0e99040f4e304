#pragma once

#include "platform/base/Geometry.h"

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

class Random;
class Rndm;

// A point by its distance from the origin and its direction in degrees.
struct Polar {
    double r = 0;
    double q = 0;
};

// Numbers, angles and chance. Chance comes from the rules of play unless another source is given: what only shows takes the
// application's lookRandom().
class MathUtil {
public:
    static constexpr double PI = 3.141592653589793;
    static constexpr double TWO_PI = 6.283185307179586;
    static constexpr const char* ROUND_FLOOR = "floor";
    static constexpr const char* ROUND_CEIL = "ceil";
    static constexpr const char* ROUND_ROUND = "round";

    static Random& playRandom();

    // The index that a weighted draw picks; the number of weights where all are 0. Fractions of weights don't count. A seeded
    // generator makes the draw repeat.
    static int chanceQuantityFrom(std::span<const double> weights, Rndm* seeded = nullptr);
    static int randomInt(int min, int max, Random& random = playRandom()); // both included
    static double randomNumber(double min, double max, Random& random = playRandom());
    static double randomOffset(double base, double offset, Random& random = playRandom());
    static int randomSign(double plusChance = 0.5, Random& random = playRandom());
    static bool flipCoin(double trueChance = 0.5, Random& random = playRandom());
    // The padding keeps the point from the left and upper edge only.
    static Point randomPositionRectangle(const Rectangle& rectangle, double padding = 0, Random& random = playRandom());
    static Point randomPositionCircle(Point centre, double radius, bool disc = false, std::array<double, 2> angles = {0, 360},
                                      Random& random = playRandom());
    static Point randomPositionLine(Point from, Point to, std::optional<double> part = {}, Random& random = playRandom());

    static bool inFullRange(double number, double min, double max) { return min <= number && number <= max; }
    static bool inFullRangeArray(double number, std::array<double, 2> range) { return inFullRange(number, range[0], range[1]); }
    static int signum(double number) { return number < 0 ? -1 : number > 0 ? 1 : 0; }
    static double clampNumber(double number, double min = 0, double max = 1);
    static double roundNumber(double number, int decimals = 2, std::string_view roundType = ROUND_FLOOR);
    static double roundHalfUp(double number); // -10.5 gives -10
    static double sum(std::span<const double> numbers);
    static double average(std::span<const double> numbers); // not-a-number for none
    static std::vector<int> splitValue(int value, int parts); // whole shares, the first one takes the rest
    static std::string toHex(int number, bool bigEndian = false);

    static double radiansToDegrees(double radians);
    static double degreesToRadians(double degrees);
    static double unwrapRadian(double radians); // from -pi to pi
    static double unwrapDegrees(double degrees);
    static double length(double x, double y);
    static Polar toPolar(Point point);
    static Point toCartesian(Polar polar);
};

} // namespace olvara

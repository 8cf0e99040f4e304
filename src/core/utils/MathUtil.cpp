#include "core/utils/MathUtil.h"

#include "core/Runtime.h"
#include "core/utils/Rndm.h"
#include "platform/base/Random.h"

#include <cmath>
#include <cstdint>
#include <numeric>

namespace olvara {

Random& MathUtil::playRandom() { return Runtime::application().playRandom(); }

int MathUtil::chanceQuantityFrom(std::span<const double> weights, Rndm* seeded) {
    std::vector<double> sums;
    double total = 0;
    for (const double weight : weights)
        sums.push_back(total = std::trunc(total + weight));

    const double drawn = std::trunc((seeded ? seeded->random() : playRandom().next()) * total);
    int picked = 0;
    while (picked < static_cast<int>(sums.size()) && drawn >= sums[static_cast<std::size_t>(picked)])
        ++picked;
    return picked;
}

int MathUtil::randomInt(int min, int max, Random& random) {
    return static_cast<int>(std::floor(random.next() * (static_cast<double>(max) + 1 - min) + min));
}

double MathUtil::randomNumber(double min, double max, Random& random) { return random.next() * (max - min) + min; }

double MathUtil::randomOffset(double base, double offset, Random& random) { return base + offset * (2 * random.next() - 1); }

int MathUtil::randomSign(double plusChance, Random& random) { return flipCoin(plusChance, random) ? 1 : -1; }

bool MathUtil::flipCoin(double trueChance, Random& random) { return random.next() <= trueChance; }

Point MathUtil::randomPositionRectangle(const Rectangle& rectangle, double padding, Random& random) {
    const double x = rectangle.x + padding + random.next() * (rectangle.width - padding);
    return {x, rectangle.y + padding + random.next() * (rectangle.height - padding)};
}

Point MathUtil::randomPositionCircle(Point centre, double radius, bool disc, std::array<double, 2> angles, Random& random) {
    const double distance = disc ? randomNumber(0, radius, random) : radius;
    return centre + toCartesian({distance, randomNumber(angles[0], angles[1], random)});
}

Point MathUtil::randomPositionLine(Point from, Point to, std::optional<double> part, Random& random) {
    return from + (to - from) * (part ? *part : random.next());
}

double MathUtil::clampNumber(double number, double min, double max) { return number < min ? min : number > max ? max : number; }

double MathUtil::roundNumber(double number, int decimals, std::string_view roundType) {
    const double factor = std::pow(10, decimals);
    if (roundType == ROUND_FLOOR)
        return std::floor(number * factor) / factor;
    if (roundType == ROUND_CEIL)
        return std::ceil(number * factor) / factor;
    if (roundType == ROUND_ROUND)
        return roundHalfUp(number * factor) / factor;
    return number;
}

double MathUtil::roundHalfUp(double number) { return std::floor(number + 0.5); }

double MathUtil::sum(std::span<const double> numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0.0); }

double MathUtil::average(std::span<const double> numbers) { return sum(numbers) / static_cast<double>(numbers.size()); }

std::vector<int> MathUtil::splitValue(int value, int parts) {
    if (parts <= 0)
        return {};
    std::vector<int> shares(static_cast<std::size_t>(parts), value / parts);
    shares[0] += value % parts;
    return shares;
}

std::string MathUtil::toHex(int number, bool bigEndian) {
    constexpr std::string_view kDigits = "0123456789abcdef";
    const auto bits = static_cast<std::uint32_t>(number);
    std::string text;
    for (int i = 0; i < 4; ++i) {
        const std::uint32_t byte = bits >> 8 * (bigEndian ? 3 - i : i) & 0xFF;
        text += kDigits[byte >> 4];
        text += kDigits[byte & 0xF];
    }
    return text;
}

double MathUtil::radiansToDegrees(double radians) { return std::isnan(radians) ? 0 : radians * 180 / PI; }

double MathUtil::degreesToRadians(double degrees) { return std::isnan(degrees) ? 0 : degrees * PI / 180; }

namespace {

double unwrapped(double angle, double fullTurn) {
    const double rest = std::fmod(angle, fullTurn);
    return rest > fullTurn / 2 ? rest - fullTurn : rest < -fullTurn / 2 ? rest + fullTurn : rest;
}

} // namespace

double MathUtil::unwrapRadian(double radians) { return unwrapped(radians, TWO_PI); }

double MathUtil::unwrapDegrees(double degrees) { return unwrapped(degrees, 360); }

double MathUtil::length(double x, double y) { return std::sqrt(x * x + y * y); }

Polar MathUtil::toPolar(Point point) { return {length(point.x, point.y), radiansToDegrees(std::atan2(point.y, point.x))}; }

Point MathUtil::toCartesian(Polar polar) {
    const double angle = degreesToRadians(polar.q);
    return {polar.r * std::cos(angle), polar.r * std::sin(angle)};
}

} // namespace olvara

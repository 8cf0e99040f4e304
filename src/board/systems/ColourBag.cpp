#include "board/systems/ColourBag.h"

#include "board/Play.h"

#include <algorithm>
#include <numeric>

namespace olvara::board {

namespace {

constexpr int kRigLevels = 6;
constexpr std::array kRegularRates{0, 10, 5, 1, 10, 5, 1};
constexpr std::array kEasyRates{0, 10, 1, 10, 10, 10, 10}; // of levels with three colours
constexpr int kLevelAfterExtraMoves = 3;
constexpr int kFirstLevelWithTwo = 4; // colours that come less often
constexpr double kEasySwitchProgress = 0.4;
constexpr double kEasyGap = 5; // percent
constexpr int kEndRate = 100 / kPlainColours;

} // namespace

ColourBag::ColourBag(Play& play) : play(play) {
    createColorRates();
    generateColorsByRate();
}

Colour ColourBag::anyOfLevel() {
    const auto& weights = play.plan.colorWeights;
    const int sum = std::accumulate(weights.begin(), weights.end(), 0);
    int drawn = sum > 0 ? play.chance.below(sum) : 0;
    for (Colour colour = 1; colour < kPlainColours; ++colour)
        if ((drawn -= weights[static_cast<std::size_t>(colour - 1)]) < 0)
            return colour;
    return sum > 0 ? kPlainColours : 1;
}

Colour ColourBag::takeNextColor() {
    if (bag.empty())
        generateColorsByRate();
    if (bag.empty())
        return anyOfLevel();
    std::swap(play.chance.pick(bag), bag.back());
    const Colour taken = bag.back();
    bag.pop_back();
    return taken;
}

int ColourBag::getColorRate(Colour colour) const {
    return isStandardColor(colour) ? colorRates[static_cast<std::size_t>(colour - 1)] : 0;
}

bool ColourBag::isRateChangedForColor(Colour colour) const {
    return (first && first->colour == colour) || (second && second->colour == colour);
}

void ColourBag::createColorRates() {
    play.tell(Cue{CueKind::dropRatesChanged});
    if (play.ending.endingInitiated) {
        normalRate = kEndRate;
        colorRates.fill(kEndRate);
        return;
    }
    const auto& weights = play.plan.colorWeights;
    const auto used = std::ranges::find_if(weights, [](int weight) { return weight != 0; });
    normalRate = used == weights.end() ? 0 : *used;
    std::ranges::transform(weights, colorRates.begin(), [this](int weight) { return weight != 0 ? normalRate : 0; });
}

void ColourBag::generateColorsByRate() {
    bag.clear();
    for (Colour colour = 1; colour <= kPlainColours; ++colour)
        bag.insert(bag.end(), static_cast<std::size_t>(rateOf(colour)), colour);
}

void ColourBag::resetColorDropRates() {
    currentRigLevel = 0;
    currentRigPercent = play.plan.aid.kick;
    if (!first && !second)
        return;
    first.reset();
    second.reset();
    createColorRates();
    generateColorsByRate();
}

void ColourBag::changeColorDropRate() {
    const PredictionSystem& prediction = play.prediction;
    if (play.ending.endingInitiated) {
        resetColorDropRates();
        createColorRates();
        generateColorsByRate();
        return;
    }
    if (!play.plan.aid.enabled || play.start.mode == RigMode::disabled)
        return;
    const bool easy = play.start.mode == RigMode::easy;
    if (!easy && prediction.movesProgress > 1 - play.plan.aid.startAfterMovesPercent / 100)
        return;

    // How far behind the player is, in percent: what is left of the work less what is left of the moves.
    const double gap = 100 * (prediction.matchesProgress - prediction.movesProgress);
    int level = 0;
    bool changed = false;
    if (play.session.extraMovesHelper > 0 && !easy) {
        if (currentRigLevel == 0) {
            createColorRates();
            generateColorsByRate();
        }
        level = kLevelAfterExtraMoves;
    } else if (easy) {
        level = gap < -kEasyGap ? 3 : gap < kEasyGap ? 4 : 6;
        changed = switchEasyColour();
    } else {
        level = levelForGap(gap);
        if (level == 0) {
            if (gap < play.plan.aid.kick) // not for a gap that is no number
                resetColorDropRates();
            return;
        }
    }

    std::vector<Colour> candidates;
    for (const Colour colour : play.plan.colours()) {
        const bool isWanted = play.session.taskByColorIsActive(colour);
        if (!isWanted && rateOf(colour) == normalRate)
            candidates.push_back(colour);
        if (isWanted && rateOf(colour) != normalRate) {
            changed = true;
            release(first && first->colour == colour ? first : second);
        }
    }
    if (!changed && level == currentRigLevel)
        return;

    currentRigLevel = level;
    currentRigPercent = thresholdOf(level);
    if (level < kFirstLevelWithTwo) {
        rig(first, level, candidates);
        release(second);
    } else {
        const bool threeEasy = easy && play.plan.colours().size() == 3;
        rig(first, threeEasy && level == kRigLevels ? 2 : 3, candidates);
        rig(second, level, candidates);
    }
    rebalance();
    generateColorsByRate();
    play.tell(Cue{CueKind::dropRatesChanged});
}

double ColourBag::thresholdOf(int level) const { return play.plan.aid.kick + (level - 1) * play.plan.aid.increase; }

int ColourBag::levelForGap(double gap) const {
    for (int level = kRigLevels; level > 0; --level)
        if (gap >= thresholdOf(level))
            return level;
    return 0;
}

// Once in an easy attempt the help moves on to another colour, best to one with ladybugs.
bool ColourBag::switchEasyColour() {
    if (easyModeColorSwitched || !first || play.prediction.movesProgress > kEasySwitchProgress)
        return false;
    easyModeColorSwitched = true;
    const auto isFree = [this](Colour colour) {
        return !isRateChangedForColor(colour) && !play.session.taskByColorIsActive(colour);
    };
    std::optional<Colour> next;
    const std::array<int, kPlainColours> ladybugs = play.prediction.countGemsWithButterfly();
    for (Colour colour = kPlainColours; colour >= 1; --colour)
        if (ladybugs[static_cast<std::size_t>(colour - 1)] > 0 && isFree(colour))
            next = colour;
    if (!next) {
        std::vector<Colour> others = play.plan.colours();
        std::erase_if(others, [&](Colour colour) { return !isFree(colour) || rateOf(colour) != normalRate; });
        if (!others.empty())
            next = play.chance.pick(others);
    }
    if (next) {
        rateOf(first->colour) = normalRate;
        first->colour = *next;
        rateOf(*next) = rateAt(first->rigLevel);
    }
    return true;
}

void ColourBag::rig(std::optional<Rigged>& rigged, int level, std::vector<Colour>& candidates) {
    if (!rigged && !candidates.empty())
        rigged = Rigged{play.chance.take(candidates), level};
    if (!rigged)
        return;
    rigged->rigLevel = level;
    rateOf(rigged->colour) = rateAt(level);
}

void ColourBag::release(std::optional<Rigged>& rigged) {
    if (rigged)
        rateOf(rigged->colour) = normalRate;
    rigged.reset();
}

int ColourBag::rateAt(int level) const {
    const bool threeEasy = play.start.mode == RigMode::easy && play.plan.colours().size() == 3;
    return (threeEasy ? kEasyRates : kRegularRates)[static_cast<std::size_t>(level)];
}

// What the rigged colours lose goes to the others.
void ColourBag::rebalance() {
    int riggedSum = 0, normalCount = 0;
    for (const Colour colour : play.plan.colours())
        if (rateOf(colour) == normalRate)
            ++normalCount;
        else
            riggedSum += rateOf(colour);
    if (normalCount == 0)
        return;
    const int share = (100 - riggedSum) / normalCount;
    for (const Colour colour : play.plan.colours())
        if (rateOf(colour) == normalRate)
            rateOf(colour) = share;
    normalRate = share;
}

} // namespace olvara::board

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

ColourBag::ColourBag(Play& play) : play(play) { startAfresh(); }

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

int ColourBag::getColorRate(Colour colour) const { return isStandardColor(colour) ? colorRates[static_cast<std::size_t>(colour - 1)] : 0; }

bool ColourBag::isRateChangedForColor(Colour colour) const {
    return (first && first->colour == colour) || (second && second->colour == colour);
}

void ColourBag::startAfresh() {
    createColorRates();
    generateColorsByRate();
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
    startAfresh();
}

void ColourBag::changeColorDropRate() {
    if (play.ending.endingInitiated) {
        resetColorDropRates();
        startAfresh();
        return;
    }
    if (!mayHelp())
        return;
    const int level = chooseLevel();
    if (level == 0)
        return;
    const bool hasSwitched = isEasy() && switchEasyColour();
    const bool hasReleased = releaseWantedColours();
    if (hasSwitched || hasReleased || level != currentRigLevel)
        help(level);
}

bool ColourBag::isEasy() const { return play.start.mode == RigMode::easy; }

bool ColourBag::isEasyWithThree() const { return isEasy() && play.plan.colours().size() == 3; }

bool ColourBag::mayHelp() const {
    if (!play.plan.aid.enabled || play.start.mode == RigMode::disabled)
        return false;
    const bool isTooEarly = play.prediction.movesProgress > 1 - play.plan.aid.startAfterMovesPercent / 100;
    return isEasy() || !isTooEarly;
}

// 0: all stays as it is, or has gone back to normal for a player who isn't behind.
int ColourBag::chooseLevel() {
    // How far behind the player is, in percent: what is left of the work less what is left of the moves.
    const double gap = 100 * (play.prediction.matchesProgress - play.prediction.movesProgress);
    if (isEasy())
        return gap < -kEasyGap ? 3 : gap < kEasyGap ? 4 : 6;
    if (play.session.extraMovesHelper > 0) {
        if (currentRigLevel == 0)
            startAfresh();
        return kLevelAfterExtraMoves;
    }
    const int level = levelForGap(gap);
    if (level == 0 && gap < play.plan.aid.kick) // not for a gap that is no number
        resetColorDropRates();
    return level;
}

// A colour that a task asks for by now comes as often as the others again.
bool ColourBag::releaseWantedColours() {
    bool hasReleased = false;
    for (std::optional<Rigged>* rigged : {&first, &second})
        if (*rigged && play.session.taskByColorIsActive((*rigged)->colour) && rateOf((*rigged)->colour) != normalRate) {
            release(*rigged);
            hasReleased = true;
        }
    return hasReleased;
}

void ColourBag::help(int level) {
    currentRigLevel = level;
    currentRigPercent = thresholdOf(level);
    std::vector<Colour> candidates = play.plan.colours();
    std::erase_if(candidates, [this](Colour colour) { return play.session.taskByColorIsActive(colour) || rateOf(colour) != normalRate; });
    if (level < kFirstLevelWithTwo) {
        rig(first, level, candidates);
        release(second);
    } else {
        rig(first, isEasyWithThree() && level == kRigLevels ? 2 : 3, candidates);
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
    const auto isFree = [this](Colour colour) { return !isRateChangedForColor(colour) && !play.session.taskByColorIsActive(colour); };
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

int ColourBag::rateAt(int level) const { return (isEasyWithThree() ? kEasyRates : kRegularRates)[static_cast<std::size_t>(level)]; }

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

#include "model/LevelSettings.h"

#include "core/utils/ObjectUtil.h"

namespace olvara {

namespace {

using board::BoardPlan;
using board::Rates;

// How a setting is read, where its type doesn't say it. What is missing or can't be read so is 0, false or empty.
Value asItIs(const Value& value) { return value; }
Value percentInText(const Value& value) { return value.isText() ? ObjectUtil::toInt(value) : 0; } // a plain number is none
Value aboveZero(const Value& value) { return value.toReal() > 0; }
template <int otherwise> Value wholeOr(const Value& value) { return value.toWhole() == 0 ? otherwise : value.toWhole(); }

struct Setting {
    const char* name;
    void (*take)(LevelVO& level, const Value& value);
    void (*hand)(const LevelVO& level, BoardPlan& plan) = nullptr; // none: the rules don't ask for it
};

template <auto member, auto read> void take(LevelVO& level, const Value& value) { assign(level.*member, read(value)); }

template <auto member, auto read = asItIs> constexpr Setting plain(const char* name) { return {name, take<member, read>}; }

template <auto member, auto inPlan, auto read = asItIs> constexpr Setting ofBoard(const char* name) {
    return {name, take<member, read>, [](const LevelVO& level, BoardPlan& plan) { plan.*inPlan = level.*member; }};
}

// How often a piece is among the new ones.
template <auto member, auto inRates> constexpr Setting rate(const char* name) {
    return {name, take<member, percentInText>, [](const LevelVO& level, BoardPlan& plan) { plan.rates.*inRates = level.*member; }};
}

constexpr Setting kSettings[] = {
    plain<&LevelVO::score>("score"),
    plain<&LevelVO::time>("time"),
    ofBoard<&LevelVO::moves, &BoardPlan::moves>("moves"),
    plain<&LevelVO::collect>("collect"),
    plain<&LevelVO::collectablesMax>("collectablesMax"),
    plain<&LevelVO::collectablesRate>("collectablesRate"),
    plain<&LevelVO::extraTimeRate>("extraTimeRate"),
    plain<&LevelVO::buyerMoves>("buyerMoves"),
    plain<&LevelVO::failedAttempts>("failedAttempts"),
    plain<&LevelVO::addMoves>("addMoves"),
    plain<&LevelVO::minThreshold>("minThreshold"),

    ofBoard<&LevelVO::bombMoves, &BoardPlan::bombMoves>("bombMoves"),
    ofBoard<&LevelVO::bossHits, &BoardPlan::bossHits>("bossHits"),
    ofBoard<&LevelVO::bossThrowRate, &BoardPlan::bossThrowRate>("bossThrowRate"),
    ofBoard<&LevelVO::pigXmoves, &BoardPlan::pigXmoves>("pigXmoves"),
    ofBoard<&LevelVO::snowBallDropNumber, &BoardPlan::snowBallDropNumber>("snowBallDropNumber"),
    ofBoard<&LevelVO::snowBallMeltMoves, &BoardPlan::snowBallMeltMoves>("snowBallMeltMoves"),
    ofBoard<&LevelVO::wbucketHits, &BoardPlan::wbucketHits, wholeOr<3>>("wbucketHits"),
    plain<&LevelVO::spitterMovesIdle>("spitterMovesIdle"),
    ofBoard<&LevelVO::spitterRotation, &BoardPlan::spitterRotation, aboveZero>("spitterRotation"),
    ofBoard<&LevelVO::minionIntelligence, &BoardPlan::minionIntelligence>("minionIntelligence"),
    ofBoard<&LevelVO::minionsThrown, &BoardPlan::minionsThrown>("minionsThrown"),
    ofBoard<&LevelVO::raspberryMoves, &BoardPlan::raspberryMoves>("raspberryMoves"),
    ofBoard<&LevelVO::vdollIntelligence, &BoardPlan::vdollIntelligence>("vdollIntelligence"),
    ofBoard<&LevelVO::vdollHits, &BoardPlan::vdollHits>("vdollHits"),

    rate<&LevelVO::bombRate, &Rates::movesBomb>("bombRate"),
    rate<&LevelVO::crateRate, &Rates::crate>("crateRate"),
    rate<&LevelVO::doubleCrateRate, &Rates::doubleCrate>("doubleCrateRate"),
    rate<&LevelVO::mysteryRate, &Rates::magicBall>("mysteryRate"),
    rate<&LevelVO::tortoiseRate, &Rates::tortoise>("tortoiseRate"),
    rate<&LevelVO::stumpRate, &Rates::stump>("stumpRate"),
    rate<&LevelVO::silverRate, &Rates::silver>("silverRate"),
    rate<&LevelVO::goldenRate, &Rates::golden>("goldenRate"),
    rate<&LevelVO::ladybugRate, &Rates::ladybug>("ladybugRate"),
    rate<&LevelVO::waterBucketRate, &Rates::waterBucket>("waterBucketRate"),
    rate<&LevelVO::eggRate, &Rates::egg>("eggRate"),
    rate<&LevelVO::eggShellRate, &Rates::eggShell>("eggShellRate"),
    rate<&LevelVO::raspberryRate, &Rates::raspberry>("raspberryRate"),
    rate<&LevelVO::dropItemRate, &Rates::dropItem>("dropItemRate"),
    ofBoard<&LevelVO::dropItemMax, &BoardPlan::dropItemMax, percentInText>("dropItemMax"),

    plain<&LevelVO::mapPos>("mapPos"),
    plain<&LevelVO::mapSlice, wholeOr<1>>("mapSlice"),
    plain<&LevelVO::mapNextRow, aboveZero>("mapNextRow"),
    plain<&LevelVO::emptyRowNext, aboveZero>("emptyRowNext"),
    plain<&LevelVO::emptyRowSliceNum>("emptyRowSliceNum"),
    plain<&LevelVO::sliceAnim>("sliceAnim"),
    plain<&LevelVO::rigEnabled>("rigEnabled"),
};

} // namespace

void takeSettings(LevelVO& level, const Value& parameters) {
    for (const Setting& setting : kSettings)
        setting.take(level, parameters[setting.name]);
}

void handSettings(const LevelVO& level, BoardPlan& plan) {
    for (const Setting& setting : kSettings)
        if (setting.hand)
            setting.hand(level, plan);
}

} // namespace olvara

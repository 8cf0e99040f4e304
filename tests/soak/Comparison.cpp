#include "tests/soak/Comparison.h"

#include "controller/Context.h"
#include "model/EndGameLoopModel.h"
#include "model/GameModel.h"
#include "model/HelpersModel.h"
#include "model/LivesModel.h"
#include "model/UserModel.h"
#include "olvara/Olvara.h"
#include "olvara/view/flat/pickups/OlvaraCurrency.h"
#include "olvara/view/flat/scene/Decoration.h"

#include <cstdio>
#include <map>
#include <set>

namespace olvara::soak {

namespace {

// All that a player has, by its name; what isn't there is 0.
using Possessions = std::map<std::string, double>;

constexpr const char *kLives = "lives", *kCleaning = "cleaning of scene ";

double secondsForALife() { return Context::config()["FREE_LIFE_TIME"].toReal(); }

double livesOnPhone() {
    const LivesModel& lives = Context::livesModel();
    return lives.fullLives() + (lives.hasMaximumLives() ? 0 : 1 - lives.timeToNextLife() / secondsForALife());
}

std::string item(const std::string& type, SceneNumber scene, double x, double y, int flip, double fed) {
    char text[160];
    std::snprintf(text, sizeof text, "%s in scene %d at %.1f, %.1f%s, fed at %.0f", type.c_str(), scene, x, y, flip != 0 ? " mirrored" : "",
                  fed);
    return text;
}

std::string ofLevel(int level, const char* what) { return std::string(what) + " of level " + std::to_string(level); }

// They may bring old levels new stars, of which the server never hears.
bool playsRounds() { return Context::gameModel().isAllLevelsPassed(); }

Possessions onPhone() {
    const UserVO& player = *Context::userModel().user();
    const EndGameLoopModel& rounds = Context::endGameLoopModel();
    Possessions all{{"diamonds", player.coins},
                    {"coins", player.cash},
                    {"points", player.points},
                    {"experience", player.xp},
                    {"scene", player.maxOlvara},
                    {"sets of extra rounds", rounds.currentSet() - 1},
                    {"extra round", rounds.currentLevel()}};
    if (!Context::livesModel().hasUnlimitedLives())
        all[kLives] = livesOnPhone();
    if (!playsRounds())
        for (int level = 1; level <= Context::userModel().maxCompletedLevel(); ++level) {
            all[ofLevel(level, "stars")] = player.levelStars.get(level);
            all[ofLevel(level, "score")] = player.highScores.get(level);
        }
    for (const auto& one : player.items->list)
        ++all[item(one->type, one->olvara.number(), one->x, one->y, one->flip, one->fedTimestamp)];
    for (const auto& one : player.olvaras)
        all[kCleaning + std::to_string(one->id.number())] = one->lastCleaned;
    const HelpersModel& boosters = Context::helpersModel();
    for (const char* gift : {HelpersModel::LIFE_GIFT, HelpersModel::EXTRA_MOVES})
        all[gift] = boosters.getAmount(gift);
    for (const auto& kind : {boosters.preLevelHelpers(), boosters.inGameHelpers()})
        for (const auto& one : kind)
            all[one->name] = one->amount + one->realAmount; // a lesson hides some
    return all;
}

Possessions atServer(const server::Player& player, double now) {
    const bool playsSet = player.loopSeed != 0 && player.loopActive;
    Possessions all{{"diamonds", player.coins},
                    {"coins", player.cash},
                    {"points", player.points},
                    {"experience", player.xp},
                    {"scene", player.activeOlvara},
                    {"sets of extra rounds", player.loopCompletedSets},
                    {"extra round", playsSet ? player.loopPosition : 1}};
    if (player.unlimitedSeconds(now) == 0)
        all[kLives] = player.livesAt(now, secondsForALife());
    if (!playsRounds())
        for (const auto& [level, result] : player.levels) {
            all[ofLevel(level, "stars")] = result.stars;
            all[ofLevel(level, "score")] = result.score;
        }
    for (const auto& [id, one] : player.items)
        ++all[item(one.type, SceneId::from(one.scene).number(), one.x, one.y, one.flip, one.fed)];
    for (const auto& [scene, cleaned] : player.scenes)
        all[kCleaning + std::to_string(SceneId::from(scene).number())] = cleaned;
    for (const auto& [name, amount] : player.boosters)
        all[name] = amount;
    return all;
}

// Phone and server round their times in their own way.
double toleranceOf(const std::string& name) {
    constexpr double kPartOfALife = 0.01, kMoment = 5; // seconds, the last one
    return name == kLives ? kPartOfALife : name.starts_with(kCleaning) ? kMoment : 0;
}

std::string compareWithServer(GameServer& server) {
    const std::string& user = Context::userModel().userId();
    const Ref<server::Player> record = server.record(user);
    if (!record)
        return "the server doesn't know " + user + "\n";
    Possessions here = onPhone(), there = atServer(*record, server.clock().now());
    std::set<std::string> names;
    for (const Possessions* all : {&here, &there})
        for (const auto& [name, amount] : *all)
            names.insert(name);
    std::string found;
    if (!Context::isMobile())
        there[kLives] = std::min(here[kLives], there[kLives]); // without a network the server doesn't hear of a level
    for (const std::string& name : names)
        if (std::abs(here[name] - there[name]) > toleranceOf(name)) {
            char text[300];
            std::snprintf(text, sizeof text, "%s: %.10g on the phone, %.10g at the server\n", name.c_str(), here[name], there[name]);
            found += text;
        }
    return found;
}

std::string compareWithSight() {
    Olvara& scene = *Context::olvara();
    std::multiset<const OlvaraItemVO*> seen, due;
    for (const auto& fish : scene.fishController().fish())
        seen.insert(fish->olvaraItemVO.get());
    for (const auto& thing : scene.decorationsController().all())
        seen.insert(thing->olvaraItemVO.get());
    for (const auto& one : Context::userModel().user()->items->list)
        if (one->olvara == SceneId(scene.currentOlvaraId()))
            due.insert(one.get());
    std::string found;
    if (seen != due)
        found += "the scene shows " + std::to_string(seen.size()) + " things, not the player's " + std::to_string(due.size()) + "\n";
    if (const auto lying = OlvaraCurrency::lyingIn(*scene.backgroundHolder).size(); lying > 0)
        found += std::to_string(lying) + " rewards still lie there\n";
    return found;
}

} // namespace

std::string differences(GameServer& server) { return compareWithServer(server) + compareWithSight(); }

} // namespace olvara::soak

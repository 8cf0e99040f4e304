#pragma once

#include "platform/value/Value.h"

#include <functional>

namespace olvara {

class Scene3D;
class SceneRoot;

// Where the player is in the rounds after the last level.
struct LoopState {
    bool isSetStarted = false;
    int set = 1, level = 1, failedAttempts = 0;
    int totalLevels = 0, levelsLeft = 0;
    int expireTime = -1; // unix seconds; -1 for none
};

// What the start and the traffic ask of models and scene, which lie above them. Those enter their functions when the game starts;
// until then these hold. What the models ask of those above them stands in model/Neighbours.h.
struct AboveController {
    // What the server must know before it tells what the player has; it then goes on.
    std::function<void(std::function<void()> then)> beforePlayerData = [](const std::function<void()>& then) { then(); };

    // The first load has come. Until then there is nothing that the hub or a level could show.
    std::function<bool()> isPlayerKnown = [] { return true; };

    // The player goes on with the device's copy: the server may have more.
    std::function<void()> expectLateGoods = [] {};

    std::function<Ref<SceneRoot>(Scene3D& scene)> makeSceneRoot; // none: there is no underwater scene

    std::function<LoopState()> loopState = [] { return LoopState(); };

    // Players who have paid get fewer moves: in every level or, when they pay for the first time, in those that lie ahead.
    std::function<void(bool onlyAhead)> takeBuyersMoves = [](bool) {};

    // The whole game data has come while a new player plays: the shop takes its rows.
    std::function<void(const Value& rows)> renewShop = [](const Value&) {};

    // Lives were sent to these friends.
    std::function<void(const Value& friendIds)> startLifeCooldown = [](const Value&) {};
};

inline AboveController aboveController;

} // namespace olvara

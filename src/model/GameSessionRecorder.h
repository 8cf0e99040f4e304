#pragma once

#include "model/vos/PlayerActionVO.h"

#include <string>
#include <vector>

namespace olvara {

// Notes what the player does in a level, and when, and posts it all when the level has ended. Somebody may then play against it; see
// GameSessionPlayer. It begins when it is asked to, and only where recording is switched on.
class GameSessionRecorder : public Counted {
public:
    GameSessionRecorder();

    static void tell(const Value& action); // on the bus: the player has done something, with the fields of a PlayerActionVO

private:
    void start();
    void add(const Ref<PlayerActionVO>& action);
    void finish(const std::string& ending);
    void post(bool isWon) const;

    bool isRecording = false, hasBoughtBooster = false;
    double startTime = 0, lastTime = 0; // milliseconds
    std::vector<Ref<PlayerActionVO>> actions;
};

} // namespace olvara

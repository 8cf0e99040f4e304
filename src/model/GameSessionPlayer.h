#pragma once

#include "model/vos/FriendVO.h"
#include "model/vos/PlayerActionVO.h"
#include "platform/time/Timers.h"

#include <vector>

namespace olvara {

// An opponent who plays what somebody has played before: tells the bus of each action in its time, and then of the end.
class GameSessionPlayer : public Counted {
public:
    void setRecord(const Value& played); // what GameSessionRecorder has posted
    void startPlay();
    void dispose(); // it does nothing more

    int levelId() const { return record["levelId"].toWhole(); }
    void setBotParams(const Ref<FriendVO>& opponent) { bot = opponent; }
    const Ref<FriendVO>& vo() const { return bot; } // whose name and photo it has

private:
    void step();

    Value record;
    std::vector<Ref<PlayerActionVO>> actions;
    std::size_t position = 0; // of the next one
    double due = 0; // when that should be told, in milliseconds; frames must not add up to a delay
    Timers::Id nextStep = 0;
    Ref<FriendVO> bot;
};

} // namespace olvara

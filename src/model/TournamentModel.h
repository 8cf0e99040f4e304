#pragma once

#include "events/GameEvent.h"

namespace olvara {

// A duel: the player races a recorded opponent, the bot, through a level. Nobody starts one at present.
class TournamentModel : public Counted {
public:
    inline static TournamentModel* inst = nullptr; // the running duel

    TournamentModel();
    ~TournamentModel() override;
    void dispose();

    const char* getGameResult() const; // how the level ends when the time is up

private:
    void onBotFinished(GameEvent& event);
    void onTimeUp();
};

} // namespace olvara

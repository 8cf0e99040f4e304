#pragma once

#include "model/GameSessionPlayer.h"

namespace olvara {

class GameEvent;

// A duel: the player races a recorded opponent, the bot, through a level. Only goals earn points then, and nothing of the result is
// kept. It begins and ends with the level's attempt. No player gets into one; developers do with a record.
class TournamentModel : public Counted {
public:
    inline static TournamentModel* inst = nullptr; // the running duel

    // What GameSessionRecorder has posted. While it stands here, its level is a duel against it.
    inline static Value RECORD;
    static Ref<TournamentModel> duelIn(int levelNo); // nothing: an ordinary attempt

    TournamentModel();
    ~TournamentModel() override;
    void dispose();

    const char* getGameResult() const; // how the level ends when the time is up

    const Ref<GameSessionPlayer> bot = make<GameSessionPlayer>();

private:
    void onBotFinished(GameEvent& event);
    void onTimeUp();
};

} // namespace olvara

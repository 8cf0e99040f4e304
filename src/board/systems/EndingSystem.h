#pragma once

#include "board/News.h"

#include <vector>

namespace olvara::board {

class Play;

// Why a resting board waits.
enum class Rest : std::uint8_t { running, yourMove, outOfMoves, noMoves, won };

// Ends a level. When its tasks are done, the moves left turn into bombs, everything explodes and pays coins; then it is won. When the
// moves run out before, the player is asked.
class EndingSystem {
public:
    explicit EndingSystem(Play& play) : play(play) {}

    bool endingInitiated = false;

    bool checkGameEnding(); // true: the end has taken over
    int rewardFor(BlastShape shape); // books the coins of a blast at the end
    bool isOver() const { return result != Rest::running; }
    Rest result = Rest::running; // won, or outOfMoves until the player has decided

private:
    void beginEnding();
    void continueEnding();
    void convertMovesToBombs();
    void launchBomb(Piece& piece, Kind kind, bool last);
    void explodeBombs();
    void blowNext(std::vector<Piece*> bombs);
    bool burstRaspberries();

    Play& play;
    bool finaleShown = false;
    int flyingBombs = 0;
};

} // namespace olvara::board

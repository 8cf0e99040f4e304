#pragma once

namespace olvara::board {

class Play;

// Drives the board from a move until it has come to rest: each step pieces fall, come in and match; at the first still moment the
// obstacles take their turn, at the next one the board is stable.
class Engine {
public:
    explicit Engine(Play& play) : play(play) {}

    void startEngine(bool byPlayer = false);
    void tick();
    bool isRunning() const { return running; }
    void lookForMoves(); // something has changed the resting board: it may have none left

    // Of the present move.
    bool obstaclesHasLaunched = false;
    bool moveTriggeredByUser = false; // belts move once for each

private:
    void onBoardStable();

    Play& play;
    bool running = false;
};

} // namespace olvara::board

#pragma once

#include "board/Cell.h"

namespace olvara::board {

class Play;
struct Piece;

// Lets pieces fall: straight down, over gaps too, or aslant into a cell that nothing above it will fill.
class DropSystem {
public:
    explicit DropSystem(Play& play) : play(play) {}

    bool dropGems(); // did one begin to fall?

private:
    bool dropRow(int row);
    bool canFall(const Piece& piece) const;
    bool dropStraight(Piece& piece);
    bool dropAslant(Piece& piece);
    bool canDropAslant(const Piece& piece, Cell way) const;
    void drop(Piece& piece, Cell to);
    void settle(Piece& piece);
    bool willBeFilledFromAbove(Cell cell) const;

    Play& play;
    int changesSeen = -1; // nothing could fall then
};

} // namespace olvara::board

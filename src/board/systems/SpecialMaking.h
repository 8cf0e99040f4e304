#pragma once

#include "board/systems/MatchingSystem.h"

namespace olvara::board {

// Makes a special piece of a match that earns one: one piece of it changes, the others go. Driftwood slides together into coins.
class SpecialMaking {
public:
    explicit SpecialMaking(Play& play) : play(play) {}

    void compactGems(const std::vector<Piece*>& gems, Kind makes, MatchType type);

private:
    void compactStumps(const std::vector<Piece*>& stumps, MatchType type);
    Piece* chosenOf(const std::vector<Piece*>& gems);
    Piece* makePlain(Piece& chosen);
    void makeSpecial(Piece& piece, Kind kind, int flyDelay);

    Play& play;
};

} // namespace olvara::board

#pragma once

#include <string_view>

namespace olvara::board {

class Play;
struct Piece;

// Blasts for specials and boosters to come: no piece of today's boards sets one off. Each has a name, "blowXRowColumn", and begins at a
// piece. amount: of the pieces that it looks for, where it chooses some. False: there is no such blast.
bool blowRare(Play& play, std::string_view name, Piece& centre, int amount = 4);

} // namespace olvara::board

#pragma once

#include "board/BoardPlan.h"

#include <string_view>
#include <vector>

namespace olvara {

// A level written as in the game data, rows parted by commas: "o o o,o s/ o". It has five colours, 20 moves and no task yet.
board::BoardPlan levelOf(std::string_view layout);
board::TaskPlan collect(board::Colour colour, int amount);
board::TaskPlan task(board::TaskKind kind, int amount);

constexpr std::string_view kNineByNine = "o o o o o o o o o,o o o o o o o o o,o o o o o o o o o,o o o o o o o o o,"
                                         "o o o o o o o o o,o o o o o o o o o,o o o o o o o o o,o o o o o o o o o,"
                                         "o o o o o o o o o";

// Small levels that together hold every kind of piece, cover, fixture and goal. Whatever a player does in them, they must end:
// ./levels --samples plays them.
struct SampleLevel {
    std::string_view name;
    board::BoardPlan plan;
};
std::vector<SampleLevel> sampleLevels();

} // namespace olvara

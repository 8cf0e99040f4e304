#pragma once

#include "board/Attempt.h"
#include "board/Board.h"
#include "board/Session.h"

#include <random>
#include <string_view>

namespace olvara::board {

// A level written as in the game data, rows parted by commas: "o o o,o s/ o".
inline BoardPlan levelOf(std::string_view layout) {
    BoardPlan plan;
    plan.level = 1;
    plan.colorWeights = {20, 20, 20, 20, 20, 0};
    plan.moves = {20};
    plan.scoring.points.fill(10);
    plan.scoring.multipliers = {0, 1, 2, 3};
    plan.scoring.areaBombCoins = 2;
    plan.scoring.rowColumnBombCoins = 2;
    plan.scoring.crossBombCoins = 10;
    plan.scoring.colorBombCoins = 10;
    while (!layout.empty()) {
        auto& row = plan.rows.emplace_back();
        std::string_view line = layout.substr(0, layout.find(','));
        layout.remove_prefix(std::min(line.size() + 1, layout.size()));
        while (!line.empty()) {
            const std::string_view cell = line.substr(0, line.find(' '));
            line.remove_prefix(std::min(cell.size() + 1, line.size()));
            row.push_back(CellPlan::fromCode(cell));
        }
    }
    return plan;
}

inline TaskPlan collect(Colour colour, int amount) {
    TaskPlan task;
    task.target = colour;
    task.amount = amount;
    return task;
}

inline TaskPlan task(TaskKind kind, int amount) {
    TaskPlan task;
    task.kind = kind;
    task.amount = amount;
    return task;
}

constexpr std::string_view kNineByNine = "o o o o o o o o o,o o o o o o o o o,o o o o o o o o o,o o o o o o o o o,"
                                         "o o o o o o o o o,o o o o o o o o o,o o o o o o o o o,o o o o o o o o o,"
                                         "o o o o o o o o o";

// Plays on with random legal moves until the attempt ends; answers how.
inline Rest playRandomly(Attempt& attempt, std::uint64_t seed, int mostSteps = 200'000) {
    std::mt19937_64 random(seed);
    for (int steps = 0; steps < mostSteps; ++steps) {
        const Rest rest = attempt.rest();
        if (rest == Rest::yourMove) {
            const std::vector<Move> moves = attempt.moves();
            if (moves.empty())
                return Rest::noMoves;
            const Move& move = moves[random() % moves.size()];
            attempt.swap(move.from, move.to);
        } else if (rest != Rest::running) {
            return rest;
        }
        attempt.step();
    }
    return Rest::running;
}

} // namespace olvara::board

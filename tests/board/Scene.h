#pragma once

#include "board/Play.h"
#include "levels/SampleLevels.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace olvara::board {

// A board of nine by nine on which nothing matches by itself and nothing comes in from above, so that a test alone decides what
// happens. Plain pieces have colours 4 to 6; cells with a code of their own hold what it says.
class Scene {
public:
    using Codes = std::vector<std::pair<Cell, std::string>>;
    using Settings = std::function<void(BoardPlan& plan)>;

    explicit Scene(const Codes& codes, const Settings& settings = {}, std::uint64_t seed = 1)
        : plan(planFor(codes, settings)), play(plan, {.moves = 50}, seed) {
        play.playing = true;
        play.keepNews(true);
    }

    // Lets everything come to its end, the obstacles' turn as well.
    void rest() {
        for (int i = 0; i < 20'000 && (play.engine.isRunning() || !play.agenda.isEmpty()); ++i)
            step();
    }
    void step() {
        play.agenda.step();
        play.engine.tick();
    }

    // A move that has changed nothing else: the obstacles take their turn.
    void turn(int times = 1) {
        for (; times > 0; --times) {
            play.engine.startEngine(true);
            rest();
        }
    }
    // As if the pieces had matched.
    void match(const std::vector<Cell>& cells) {
        std::vector<Piece*> pieces;
        for (const Cell cell : cells)
            pieces.push_back(play.board.at(cell));
        play.destroy.removeGems(pieces, {.userTriggered = true});
        rest();
    }
    void hit(Cell cell, const Cause& cause = {}) {
        play.destroy.removeGems({play.board.at(cell)}, cause);
        rest();
    }

    Piece* at(Cell cell) { return play.board.at(cell); }
    std::string typeAt(Cell cell) { return at(cell) ? std::string(at(cell)->type()) : "-"; }
    std::vector<Cell> cellsOf(Kind kind) {
        std::vector<Cell> cells;
        for (const Cell cell : play.board.cells())
            if (at(cell) && at(cell)->is(kind))
                cells.push_back(cell);
        return cells;
    }
    int countOf(Kind kind) { return static_cast<int>(cellsOf(kind).size()); }
    int countOf(Overlay overlay) {
        int count = 0;
        for (const Cell cell : play.board.cells())
            count += at(cell) && at(cell)->overlay == overlay;
        return count;
    }

    BoardPlan plan;
    Play play;

private:
    static BoardPlan planFor(const Codes& codes, const Settings& settings) {
        BoardPlan plan = levelOf(kNineByNine);
        for (int row = 0; row < 9; ++row)
            for (int column = 0; column < 9; ++column)
                plan.rows[row][column] = CellPlan::fromCode(std::to_string(4 + (row + 2 * column) % 3));
        for (const Cell cell : {Cell{8, 0}, Cell{8, 1}, Cell{7, 2}}) // the player's next move, so that nothing is reshuffled
            plan.rows[cell.row][cell.column] = CellPlan::fromCode("2");
        for (const auto& [cell, code] : codes)
            plan.rows[cell.row][cell.column] = CellPlan::fromCode(code);
        plan.entryPointsRowThreshold = -1;
        plan.tasks = {collect(1, 999)};
        if (settings)
            settings(plan);
        return plan;
    }
};

} // namespace olvara::board

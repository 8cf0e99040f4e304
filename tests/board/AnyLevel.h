#pragma once

#include "levels/SampleLevels.h"

#include <algorithm>
#include <random>
#include <string>
#include <vector>

namespace olvara::board {

// Levels made by chance: any code in any cell, any rate, any fixture where it fits. They bring together what no designer would.
class AnyLevel {
public:
    explicit AnyLevel(int seed) : random(static_cast<unsigned>(seed)), rows(2 + below(8)), columns(2 + below(8)) {
        plan = levelOf(layout());
        plan.tasks = {collect(1 + below(5), 10 + below(20))};
        for (int more = below(4); more > 0; --more)
            plan.tasks.push_back(task(static_cast<TaskKind>(below(static_cast<int>(TaskKind::collectWaterBuckets))), 1 + below(10)));
        for (std::size_t colour = 3; colour < 5; ++colour)
            plan.colorWeights[colour] = 20 * below(2);
        setRates();
        setObstacles();
        addFixtures();
    }

    BoardPlan plan;

private:
    int below(int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); }
    Cell anyCell() { return {below(rows), below(columns)}; }

    std::string layout() {
        constexpr const char* kCodes[] = {
            "-", "O",   "o/", "oX", "o*", "ou", "=",  "~",  "s",  "S",  "$",  "@",  "#",  "V1", "V2",  "V",   "v", "T",    "n",
            "m", "f",   "oj", "oJ", "od", "oD", "oe", "M",  "P",  "I",  "i",  "L",  "c",  "C",  "t:3", "t:7", "U", "k2:4", "K)1.3)5.6",
            "W", "A:4", "q",  "E",  "r",  "h",  "H",  "?",  "B",  "w",  "g",  "G",  "b",  "_",  "|",   "+",   "x", "%",    "1",
            "2", "w/",  "w*", "g*", "E*", "Bu", "r/", "?*", "h/", "%/", "%*", "q*", "b/", "T*", "=*",  "i*",  "L/"};
        const int share = below(90); // percent of cells that hold something special
        std::string text;
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column) {
                text += column > 0 ? " " : row > 0 ? "," : "";
                text += below(100) < share ? kCodes[below(std::size(kCodes))] : "o";
            }
        return text;
    }

    void setRates() {
        Rates& rates = plan.rates;
        for (int* rate : {&rates.dropItem, &rates.movesBomb, &rates.crate, &rates.doubleCrate, &rates.tortoise, &rates.stump, &rates.silver,
                          &rates.golden, &rates.waterBucket, &rates.raspberry, &rates.egg, &rates.eggShell, &rates.ladybug})
            *rate = below(3) == 0 ? below(12) : 0;
        rates.magicBall = below(7); // each may hold a bomb that makes room for more of them
    }

    void setObstacles() {
        plan.level = below(10) == 0 ? 101 : below(10) == 0 ? 701 : 1;
        plan.isBoss = below(6) == 0;
        plan.createsJelly = below(8) == 0;
        plan.bossHits = below(10);
        plan.bossThrow = {"stone1", "blocker", "iced", "locked", ""};
        plan.bossThrowRate = 100;
        plan.bombMoves = below(6);
        plan.raspberryMoves = below(6);
        plan.pigXmoves = below(3);
        plan.snowBallDropNumber = below(3) == 0 ? below(4) : 0;
        plan.snowBallMeltMoves = below(4);
        plan.spitterRotation = below(2) == 0;
        plan.minionsThrown = below(4);
        plan.vdollHits = below(3);
        plan.minionIntelligence = plan.vdollIntelligence = below(101);
    }

    void addFixtures() {
        for (int y = 0; y < rows; ++y)
            for (int x = 0; x < columns; ++x)
                for (const Cell way : cellsBeside(planOf({y, x}).kind))
                    taken.push_back(Cell{y, x} + way);
        if (const Cell entry = anyCell(), exit = anyCell(); below(2) == 0 && !(entry == exit) && take({entry, exit}))
            plan.teleporters = {{entry, exit}};
        for (int more = below(3); more > 0; --more)
            plan.exitpoints.push_back(anyCell());
        if (const Cell cell = anyCell(); below(2) == 0 && take({cell, cell + kRight, cell + kDown, cell + kDown + kRight}))
            plan.spinners = {{cell, below(2) == 0}};
        for (int more = below(3); more > 0; --more) {
            std::vector<Cell> belt;
            for (Cell cell = anyCell(); below(6) > 0 && take({cell}); cell = cell + kRight)
                belt.push_back(cell);
            if (!belt.empty())
                plan.belts.push_back(belt);
        }
        for (const char* type : {"fish1x2", "fish2x3"})
            plan.fish.push_back({anyCell(), type, 1, cellsOfFish(type, 1)});
        for (int more = below(4); more > 0; --more)
            plan.ropes.push_back({anyCell(), kSides[static_cast<std::size_t>(below(4))]});
    }

    const CellPlan& planOf(Cell cell) const { return plan.rows[static_cast<std::size_t>(cell.row)][static_cast<std::size_t>(cell.column)]; }

    // Each cell belongs to one fixture at most, and none to a large piece.
    bool take(const std::vector<Cell>& cells) {
        for (const Cell cell : cells)
            if (cell.row >= rows || cell.column >= columns || !planOf(cell).exists || !cellsBeside(planOf(cell).kind).empty() ||
                std::ranges::find(taken, cell) != taken.end())
                return false;
        taken.insert(taken.end(), cells.begin(), cells.end());
        return true;
    }

    std::mt19937 random;
    int rows, columns;
    std::vector<Cell> taken;
};

} // namespace olvara::board

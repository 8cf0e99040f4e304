#pragma once

#include "board/BoardPlan.h"

#include <array>

namespace olvara::board {

class Play;

// What lies on cells under the pieces: jelly, sand, puddles. Every piece that goes takes a layer with it. Under sand lie fish,
// which come free when nothing covers them.
class Covers {
public:
    explicit Covers(Play& play);

    void clear(Cell cell); // one hit
    void add(Cell cell, CoverKind cover, int layers = 1);

    int layersAt(Cell cell) const { return at(cell).layers; }
    CoverKind coverAt(Cell cell) const { return at(cell).layers > 0 ? at(cell).cover : CoverKind::none; }
    const std::vector<int>& fishes() const { return hiddenFish; } // by their place in the level's list
    int fishJustFreed = -1;                                       // while it is being told

private:
    struct Covered {
        CoverKind cover = CoverKind::none;
        int layers = 0;
    };
    const Covered& at(Cell cell) const { return covers[static_cast<std::size_t>(cell.row * kMostColumns + cell.column)]; }
    Covered& at(Cell cell) { return covers[static_cast<std::size_t>(cell.row * kMostColumns + cell.column)]; }
    void freeFish();
    void note(Scored what, Cell cell, std::string_view type);

    Play& play;
    std::array<Covered, kMostRows * kMostColumns> covers;
    std::vector<int> hiddenFish;
};

std::string_view nameOf(CoverKind cover); // "waterSpot"

} // namespace olvara::board

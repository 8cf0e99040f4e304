#pragma once

#include "board/Cell.h"
#include "board/Colours.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <span>
#include <utility>

namespace olvara::board {

// A shape to look for: cells as ways from the first one, which is {0, 0}.
using Pattern = std::span<const Cell>;

// The colours by which the pieces of a board match, for searches that try many patterns. Beyond the board's edge, too, lies colour
// 0, which matches nothing; so no search has to look where the board ends.
class MatchMap {
public:
    Colour at(Cell cell) const { return colours[indexOf(cell)]; }
    void set(Cell cell, Colour colour) { colours[indexOf(cell)] = static_cast<std::uint8_t>(colour); }
    void swap(Cell a, Cell b) { std::swap(colours[indexOf(a)], colours[indexOf(b)]); }

    bool allAlike(Cell cell, Pattern pattern) const {
        const Colour colour = at(cell + pattern.front());
        return colour != kNoColour && std::ranges::all_of(pattern, [&](Cell way) { return at(cell + way) == colour; });
    }

private:
    static constexpr int kMargin = 5; // no pattern reaches further
    static constexpr int kWidth = kMostColumns + 2 * kMargin;
    static std::size_t indexOf(Cell cell) { return static_cast<std::size_t>((cell.row + kMargin) * kWidth + cell.column + kMargin); }

    std::array<std::uint8_t, (kMostRows + 2 * kMargin) * kWidth> colours{};
};

} // namespace olvara::board

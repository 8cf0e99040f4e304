#pragma once

#include <array>
#include <cstdlib>

namespace olvara::board {

constexpr int kMostRows = 10;
constexpr int kMostColumns = 10;

// A place of the grid. Rows count from the top, columns from the left, both from 0. Also used for the way from one to another.
struct Cell {
    int row = 0;
    int column = 0;

    constexpr bool operator==(const Cell&) const = default;
    friend constexpr Cell operator+(Cell a, Cell b) { return {a.row + b.row, a.column + b.column}; }
    friend constexpr Cell operator-(Cell a, Cell b) { return {a.row - b.row, a.column - b.column}; }
    friend constexpr Cell operator*(Cell a, int times) { return {a.row * times, a.column * times}; }
};

constexpr Cell kUp{-1, 0}, kDown{1, 0}, kLeft{0, -1}, kRight{0, 1};
inline constexpr std::array kSides{kUp, kDown, kLeft, kRight}; // in the order in which the rules look at neighbours

inline int distanceBetween(Cell a, Cell b) { return std::abs(a.row - b.row) + std::abs(a.column - b.column); }
inline bool areNeighbours(Cell a, Cell b) { return distanceBetween(a, b) == 1; }

// A point of the board in cells: {2.5, 0} lies between the third and the fourth column, at the top. What moves is told by it.
struct Place {
    double column = 0;
    double row = 0;

    Place() = default;
    constexpr Place(double column, double row) : column(column), row(row) {}
    constexpr Place(Cell cell) : column(cell.column), row(cell.row) {}
    constexpr bool operator==(const Place&) const = default;
};

} // namespace olvara::board

#pragma once

#include "board/BoardPlan.h"
#include "board/MatchMap.h"
#include "board/Piece.h"

#include <array>
#include <deque>
#include <span>
#include <vector>

namespace olvara::board {

// The grid with its pieces, and what can be asked about them.
class Board {
public:
    explicit Board(const BoardPlan& plan);

    // Cells
    bool exists(Cell cell) const { return isInside(cell) && spotAt(cell).exists; }
    const std::vector<Cell>& cells() const { return existing; } // from the top, rows from the left
    int rows() const { return rowCount; }
    int columns(int row) const { return row >= 0 && row < rowCount ? widths[static_cast<std::size_t>(row)] : 0; }
    int getFirstRow(int column) const; // that exists; -1: none

    // Pieces
    Piece* at(Cell cell) const { return isInside(cell) ? spotAt(cell).piece : nullptr; }
    Piece* promisedTo(Cell cell) const { return isInside(cell) ? spotAt(cell).promised : nullptr; }
    bool isFree(Cell cell) const { return !at(cell) && !promisedTo(cell); }
    void put(Cell cell, Piece* piece); // nullptr empties it
    void promise(Cell cell, Piece* piece);
    Piece& newPiece();
    const Piece& piece(PieceNumber number) const { return all[static_cast<std::size_t>(number)]; }

    // Grows with everything that can make a piece fall or match, so that what has found nothing need not look again.
    int changes() const { return changeCount; }
    void touch() { ++changeCount; }

    // Do the cells hold settled pieces of one colour?
    bool sameGem(Cell cell, Pattern pattern) const;
    bool areMovable(Cell a, Cell b) const;
    bool hasRopeInBetweenCells(Cell a, Cell b) const;
    std::vector<Piece*> getGems(Cell cell, Pattern pattern) const;

    // The pieces above, below, left and right; without those in the cells of the others.
    std::vector<Piece*> getNeighbors(Cell cell, std::span<Piece* const> others = {}) const;
    std::vector<Piece*> getBoostersCandidates() const; // plain, with nothing over or under them
    std::vector<Piece*> getGemsForEating() const;      // the same, or those over a ladybug where there is no other
    bool noExplosivesLeft() const;
    bool checkDAUsability() const;                     // is there a special piece to set off?
    bool isInnerHole(Cell cell) const;

    MatchMap matchMap() const;

private:
    struct Spot {
        bool exists = false;
        Piece* piece = nullptr;
        Piece* promised = nullptr; // on its way here
    };
    static bool isInside(Cell cell) { return cell.row >= 0 && cell.row < kMostRows && cell.column >= 0 && cell.column < kMostColumns; }
    static std::size_t indexOf(Cell cell) { return static_cast<std::size_t>(cell.row * kMostColumns + cell.column); }
    Spot& spotAt(Cell cell) { return spots[indexOf(cell)]; }
    const Spot& spotAt(Cell cell) const { return spots[indexOf(cell)]; }
    static Colour matchingColour(const Piece* piece);

    const BoardPlan& plan;
    std::array<Spot, kMostRows * kMostColumns> spots;
    std::array<int, kMostRows> widths{};
    int rowCount = 0;
    std::vector<Cell> existing;
    std::deque<Piece> all;
    int changeCount = 0;
};

} // namespace olvara::board

#include "board/Board.h"

#include <algorithm>

namespace olvara::board {

Board::Board(const BoardPlan& plan) : plan(plan) {
    rowCount = std::min(static_cast<int>(plan.rows.size()), kMostRows);
    for (int row = 0; row < rowCount; ++row) {
        const auto& cells = plan.rows[static_cast<std::size_t>(row)];
        const int width = widths[static_cast<std::size_t>(row)] = std::min(static_cast<int>(cells.size()), kMostColumns);
        for (int column = 0; column < width; ++column)
            if (cells[static_cast<std::size_t>(column)].exists) {
                spotAt({row, column}).exists = true;
                existing.push_back({row, column});
            }
    }
}

int Board::getFirstRow(int column) const {
    for (int row = 0; row < rowCount; ++row)
        if (exists({row, column}))
            return row;
    return -1;
}

void Board::put(Cell cell, Piece* piece) {
    if (!isInside(cell))
        return;
    spotAt(cell).piece = piece;
    touch();
}

void Board::promise(Cell cell, Piece* piece) {
    spotAt(cell).promised = piece;
    touch();
}

Piece& Board::newPiece() {
    Piece& piece = all.emplace_back();
    piece.number = static_cast<PieceNumber>(all.size()) - 1;
    return piece;
}

// Colours

Colour Board::matchingColour(const Piece* piece) {
    if (!piece || piece->removed || piece->ignored || piece->falling || piece->moving || piece->pawned)
        return kNoColour;
    return rowOf(piece->overlay).matches && (piece->overlay != Overlay::none || piece->isMovable()) ? piece->colour : kNoColour;
}

MatchMap Board::matchMap() const {
    MatchMap map;
    for (const Cell cell : existing)
        map.set(cell, matchingColour(spotAt(cell).piece));
    return map;
}

bool Board::sameGem(Cell cell, Pattern pattern) const {
    const Colour colour = matchingColour(at(cell + pattern.front()));
    return colour != kNoColour && std::ranges::all_of(pattern, [&](Cell way) { return matchingColour(at(cell + way)) == colour; });
}

// Pieces

bool Board::areMovable(Cell a, Cell b) const {
    const auto canMove = [this](Cell cell) {
        const Piece* piece = at(cell);
        return exists(cell) && piece && piece->isMovable() && !piece->isBlocking();
    };
    return canMove(a) && canMove(b);
}

bool Board::hasRopeInBetweenCells(Cell a, Cell b) const {
    const auto closes = [this](Cell cell, Cell side) { // only the first rope of a cell counts
        const auto rope = std::ranges::find(plan.ropes, cell, &RopePlan::cell);
        return rope != plan.ropes.end() && rope->side == side;
    };
    return !plan.ropes.empty() && areNeighbours(a, b) && (closes(a, b - a) || closes(b, a - b));
}

std::vector<Piece*> Board::getGems(Cell cell, Pattern pattern) const {
    std::vector<Piece*> found;
    found.reserve(pattern.size());
    for (const Cell way : pattern)
        if (Piece* piece = at(cell + way))
            found.push_back(piece);
    return found;
}

std::vector<Piece*> Board::getNeighbors(Cell cell, std::span<Piece* const> others) const {
    std::vector<Piece*> found;
    for (const Cell side : kSides) {
        Piece* piece = at(cell + side);
        if (piece && std::ranges::none_of(others, [&](const Piece* other) { return at(other->cell) == piece; }))
            found.push_back(piece);
    }
    return found;
}

std::vector<Piece*> Board::getBoostersCandidates() const {
    std::vector<Piece*> found;
    for (const Cell cell : existing)
        if (Piece* piece = at(cell); piece && piece->isPlain() && !piece->ladybug && !piece->removed)
            found.push_back(piece);
    return found;
}

std::vector<Piece*> Board::getGemsForEating() const {
    std::vector<Piece*> found = getBoostersCandidates();
    if (found.empty())
        for (const Cell cell : existing)
            if (Piece* piece = at(cell); piece && piece->isPlain() && !piece->removed)
                found.push_back(piece);
    return found;
}

bool Board::noExplosivesLeft() const {
    return std::ranges::none_of(existing, [this](Cell cell) { return at(cell) && at(cell)->isExplosive() && !at(cell)->removed; });
}

bool Board::checkDAUsability() const { return !noExplosivesLeft(); }

bool Board::isInnerHole(Cell cell) const {
    if (cell.row <= 0 || cell.column <= 0 || cell.row >= rowCount - 1 || cell.column >= columns(cell.row) - 1)
        return false;
    const auto anyBeyond = [&](Cell side) {
        for (Cell next = cell + side; isInside(next); next = next + side)
            if (exists(next))
                return true;
        return false;
    };
    return std::ranges::all_of(kSides, anyBeyond);
}

} // namespace olvara::board

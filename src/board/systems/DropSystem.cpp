#include "board/systems/DropSystem.h"

#include "board/Play.h"

#include <algorithm>

namespace olvara::board {

namespace {

constexpr Cell kDownLeft = kDown + kLeft;
constexpr Cell kDownRight = kDown + kRight;

} // namespace

// Rows are visited from the bottom, so a whole stack above a hole starts to fall together.
bool DropSystem::dropGems() {
    if (play.board.changes() == changesSeen)
        return false;
    bool dropped = false;
    for (int row = play.board.rows() - 1; row >= 0; --row)
        dropped = dropRow(row) || dropped;
    if (!dropped)
        changesSeen = play.board.changes();
    return dropped;
}

// Luck decides only where there is a choice: in which order those that can fall aslant do so, and to which side.
bool DropSystem::dropRow(int row) {
    bool dropped = false;
    std::vector<Piece*> aslant;
    for (int column = 0; column < play.board.columns(row); ++column) {
        Piece* piece = play.board.at({row, column});
        if (!piece || piece->moving || piece->removed || piece->pawned)
            continue;
        if (!canFall(*piece))
            settle(*piece);
        else if (dropStraight(*piece))
            dropped = true;
        else if (canDropAslant(*piece, kDownLeft) || canDropAslant(*piece, kDownRight))
            aslant.push_back(piece);
        else
            settle(*piece);
    }
    if (aslant.size() > 1 && play.chance.coin())
        std::ranges::reverse(aslant);
    for (Piece* piece : aslant)
        dropped = dropAslant(*piece) || dropped;
    return dropped;
}

bool DropSystem::canFall(const Piece& piece) const { return !piece.isBlocking() && !play.refill.isTeleporterEntry(piece.cell); }

bool DropSystem::dropStraight(Piece& piece) {
    Cell below = piece.cell + kDown;
    while (below.row < play.board.rows() && !play.board.exists(below))
        below = below + kDown;
    if (!play.board.exists(below) || !play.board.isFree(below))
        return false;
    drop(piece, below);
    return true;
}

bool DropSystem::dropAslant(Piece& piece) {
    const bool left = canDropAslant(piece, kDownLeft), right = canDropAslant(piece, kDownRight);
    if (!left && !right) { // another one was quicker
        settle(piece);
        return false;
    }
    const bool goesLeft = left && (!right || play.chance.coin());
    drop(piece, piece.cell + (goesLeft ? kDownLeft : kDownRight));
    return true;
}

bool DropSystem::canDropAslant(const Piece& piece, Cell way) const {
    const Cell target = piece.cell + way;
    return play.board.exists(target) && play.board.isFree(target) && !willBeFilledFromAbove(target);
}

void DropSystem::drop(Piece& piece, Cell to) {
    const Cell from = piece.cell;
    const bool straight = from.column == to.column;
    play.board.put(from, nullptr);
    play.board.promise(to, &piece);
    piece.falling = true;
    play.move(piece, to, {straight ? (to.row - from.row) * kSwap : kFallAslant, Motion::fall});
}

void DropSystem::settle(Piece& piece) {
    if (!std::exchange(piece.falling, false))
        return;
    play.board.touch();
    play.tell(Cue{CueKind::landed, piece.number, piece.cell});
}

bool DropSystem::willBeFilledFromAbove(Cell cell) const {
    const int first = play.board.getFirstRow(cell.column);
    for (Cell above = cell + kUp; above.row >= std::max(first, 0); above = above + kUp) {
        if (!play.board.exists(above))
            continue;
        const Piece* piece = play.board.at(above);
        if (piece)
            return !piece->isBlocking();
        if (play.refill.isTeleporterEntry(above))
            return false;
    }
    const Piece* atEntry = play.board.at({first, cell.column});
    return first >= 0 && first <= play.plan.entryPointsRowThreshold && !(atEntry && atEntry->isBlocking());
}

} // namespace olvara::board

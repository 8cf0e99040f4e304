#include "board/systems/HelpersSystem.h"

#include "board/Play.h"
#include "board/obstacles/Obstacles.h"

#include <algorithm>
#include <cmath>

namespace olvara::board {

namespace {

constexpr int kLastColumn = 8;
constexpr int kMostReshuffles = 20; // in a row; then the board can't have a move, and the player is asked

// Some pieces, and those in a snowball, an ordinary hit leaves as they are.
bool feelsHit(const Piece& piece) {
    return piece.overlay == Overlay::none ? rowOf(piece.kind).hit != hitNothing : piece.overlay != Overlay::snowball;
}

bool canStrike(const Piece& piece, Booster booster) {
    return !piece.moving && !piece.removed && (booster == Booster::wand ? feelsHit(piece) : !piece.is(Kind::virusGenerator));
}

} // namespace

// Before the first move

void HelpersSystem::landBoosters(const std::vector<Booster>& boosters) {
    std::vector<Piece*> targets = onePieceOfEachColour();
    Steps flown = 0;
    for (const Booster booster : boosters) {
        if (booster != Booster::movesBonus && booster != Booster::stripes && booster != Booster::colorBomb)
            continue;
        land(booster, targets, flown);
        flown += kBoosterFlight;
    }
    if (flown == 0)
        return;
    isLanding = true;
    play.after(flown + kAfterBoosters, Wait::rest, [this] {
        isLanding = false;
        play.engine.lookForMoves();
    });
}

void HelpersSystem::land(Booster booster, std::vector<Piece*>& targets, Steps after) {
    if (booster == Booster::stripes) {
        landOn(targets, Kind::columnBomb, after);
        landOn(targets, Kind::rowBomb, after);
    } else if (booster == Booster::colorBomb) {
        landOn(targets, Kind::colorBomb, after);
    } else {
        play.tell(Cue{.what = CueKind::boosterFlies, .value = static_cast<int>(booster), .other = after});
        play.after(after + kBoosterFlight, Wait::rest, [this] {
            play.session.extraMoves += play.start.movesBonus;
            play.session.setMovesLeft(play.session.movesLeft + play.start.movesBonus);
            play.tell(Cue{.what = CueKind::boosterLands, .value = static_cast<int>(Booster::movesBonus)});
        });
    }
}

// The board may run while a booster flies. If its piece is no longer a plain one then, another takes its place.
void HelpersSystem::landOn(std::vector<Piece*>& targets, Kind kind, Steps after) {
    if (targets.empty())
        return;
    Piece* target = play.chance.take(targets);
    const int booster = static_cast<int>(kind == Kind::colorBomb ? Booster::colorBomb : Booster::stripes);
    play.tell(Cue{CueKind::boosterFlies, target->number, target->cell, booster, after});
    play.after(after + kBoosterFlight, Wait::rest, [this, target, kind, booster]() mutable {
        if (target->removed || !target->isPlain() || play.board.at(target->cell) != target) {
            std::vector<Piece*> others = play.board.getBoostersCandidates();
            if (others.empty())
                return;
            target = play.chance.pick(others);
        }
        play.turnInto(*target, kind);
        play.tell(Cue{CueKind::boosterLands, target->number, target->cell, booster});
        play.prediction.calcGameProgress();
    });
}

std::vector<Piece*> HelpersSystem::onePieceOfEachColour() {
    std::vector<Piece*> candidates = play.board.getBoostersCandidates();
    play.chance.shuffle(candidates);
    std::vector<Piece*> found;
    for (Colour colour = 1; colour <= kPlainColours; ++colour) {
        const auto piece = std::ranges::find(candidates, colour, &Piece::colour);
        if (piece != candidates.end())
            found.push_back(*piece);
    }
    return found;
}

// Aimed boosters

bool HelpersSystem::use(Booster booster, Cell at) {
    switch (booster) {
    case Booster::smash:
    case Booster::wand: {
        Piece* const target = play.board.at(at);
        if (!target || !canStrike(*target, booster))
            return false;
        strike(*target, booster);
        break;
    }
    case Booster::dragon:
    case Booster::submarine: {
        std::vector<Piece*> line = lineThrough(at, booster);
        if (line.empty())
            return false;
        run(std::move(line), booster);
        break;
    }
    case Booster::shuffle:
        hasNoMoves = false;
        shuffle();
        break;
    case Booster::colorBomb: landBoosters({booster}); break;
    case Booster::neutralizeBomb: return defuse();
    default: return false;
    }
    if (booster == Booster::smash || booster == Booster::dragon)
        play.obstacles.skipNextTurn();
    return true;
}

// The torpedo has a column before it, the submarine a row.
std::vector<Piece*> HelpersSystem::lineThrough(Cell at, Booster booster) const {
    std::vector<Piece*> line;
    for (const Cell cell : play.board.cells())
        if (Piece* piece = play.board.at(cell); piece && (booster == Booster::dragon ? cell.column == at.column : cell.row == at.row))
            line.push_back(piece);
    return line;
}

// The hammer takes the piece with all that lies over it; the wand is a hit like any other.
void HelpersSystem::strike(Piece& piece, Booster booster) {
    const bool isHammer = booster == Booster::smash;
    play.tell(Cue{isHammer ? CueKind::hammer : CueKind::wand, piece.number, piece.cell});
    isStriking = true;
    play.after(isHammer ? kHammer : kWand, Wait::rest, [this, &piece, isHammer] {
        isStriking = false;
        if (piece.removed)
            return;
        if (isHammer)
            play.destroy.smashGem(piece);
        else
            play.destroy.removeGems({&piece}, {});
    });
}

// The sea mines that would go off next are gone before they do. False: there is none.
bool HelpersSystem::defuse() {
    std::vector<Piece*> mines = piecesOf(play, {Kind::movesBomb});
    if (mines.empty())
        return false;
    const int soonest = (*std::ranges::min_element(mines, {}, &Piece::count))->count;
    for (Piece* mine : mines)
        if (mine->count == soonest)
            play.remove(*mine);
    play.engine.startEngine();
    return true;
}

// The torpedo comes down a column, the submarine along a row from the right. Each hits a piece when it passes; a large one in each
// of its cells.
void HelpersSystem::run(std::vector<Piece*> line, Booster booster) {
    const bool isTorpedo = booster == Booster::dragon;
    play.tell(Cue{isTorpedo ? CueKind::torpedo : CueKind::submarine, line.front()->number, line.front()->cell});
    constexpr int kDwell = 300; // percent
    for (std::size_t i = 0; i < line.size(); ++i) {
        Piece* piece = line[i];
        if (piece->overlay == Overlay::none)
            piece->dwell = kDwell;
        const bool isSecondCell = i > 0 && line[i - 1] == piece;
        const Cell cell = isSecondCell ? piece->cell + (isTorpedo ? kDown : kRight) : piece->cell;
        const Steps when = isTorpedo ? kTorpedoFirstRow + kTorpedoPerRow * cell.row
                                     : kSubmarineLastColumn + kSubmarinePerColumn * (kLastColumn - cell.column);
        play.after(when, Wait::rest, [this, piece, isTorpedo] {
            if (!piece->removed && !(isTorpedo && piece->is(Kind::dropItem)))
                play.destroy.removeGems({piece}, {.removedByDragon = true});
        });
    }
    play.after(isTorpedo ? kTorpedo : kSubmarine, Wait::rest, [this] {
        play.tell(Cue{CueKind::dragonFinished});
        play.engine.startEngine(true);
    });
}

// Reshuffles

bool HelpersSystem::checkReshuffle() {
    if (play.hints.hasMove()) {
        reshuffles = 0;
        return false;
    }
    if (!play.start.shuffleIsFree || reshuffles >= kMostReshuffles) {
        hasNoMoves = true;
        return true;
    }
    ++reshuffles;
    isShuffling = true;
    play.after(kBeforeReshuffle, Wait::rest, [this] { shuffle(); });
    return true;
}

void HelpersSystem::shuffle() {
    isShuffling = true;
    play.tell(Cue{CueKind::reshuffle});
    std::vector<Piece*> pieces;
    for (const Cell cell : play.board.cells())
        if (Piece* piece = play.board.at(cell);
            piece && piece->isMovable() && rowOf(piece->kind).shuffles && !piece->removed && !piece->moving)
            pieces.push_back(piece);
    std::vector<Cell> cells;
    for (const Piece* piece : pieces)
        cells.push_back(piece->cell);
    play.chance.shuffle(pieces);
    for (const Cell cell : cells)
        play.board.put(cell, nullptr);
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        const double way = std::hypot(cells[i].row - pieces[i]->cell.row, cells[i].column - pieces[i]->cell.column);
        if (way == 0) {
            play.board.put(cells[i], pieces[i]);
            continue;
        }
        play.board.promise(cells[i], pieces[i]);
        play.move(*pieces[i], cells[i], {steps(static_cast<std::int64_t>(way * kCellTime)), Motion::shuffle});
    }
    play.after(kReshuffle, Wait::rest, [this] {
        isShuffling = false;
        play.prediction.calcGameProgress();
        play.engine.startEngine();
    });
}

} // namespace olvara::board

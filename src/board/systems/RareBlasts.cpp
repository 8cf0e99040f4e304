#include "board/systems/RareBlasts.h"

#include "board/Play.h"

#include <algorithm>

namespace olvara::board {

namespace {

using Pieces = std::vector<Piece*>;

constexpr std::int64_t kAtOnce = 0, kAfterChange = 220'000; // microseconds, like all below
constexpr std::int64_t kNearPair = 100'000, kRectangle = 300'000, kRestOfLine = 500'000, kBeforeCross = 100'000;

template <class Rule> Pieces piecesWhere(const Play& play, Rule isMeant) {
    Pieces found;
    for (const Cell cell : play.board.cells())
        if (Piece* piece = play.board.at(cell); piece && !piece->armed && !piece->removed && isMeant(*piece))
            found.push_back(piece);
    return found;
}

// No match takes them until then.
void handOver(Play& play, const Pieces& pieces, std::int64_t after, std::optional<Scored> score) {
    for (Piece* piece : pieces)
        piece->hitByBlast = piece->ignored = true;
    play.after(steps(after), Wait::rest, [&play, pieces, score] {
        for (Piece* piece : pieces)
            piece->ignored = false;
        play.destroy.removeGems(pieces, {.scoreType = score});
    });
}

void show(Play& play, BlastShape shape, const Piece& centre) {
    play.tell(Blast{.shape = shape, .centre = centre.number, .at = centre.cell, .colour = centre.colour, .big = true, .targets = {}});
}

Pieces someOf(Play& play, Pieces pieces, int amount) {
    play.chance.shuffle(pieces);
    pieces.resize(std::min(pieces.size(), static_cast<std::size_t>(std::max(amount, 0))));
    return pieces;
}

// Colours that goals ask for

std::vector<Colour> colourGoals(const Play& play) {
    std::vector<Colour> colours;
    for (const Task& task : play.session.tasks)
        if (task.kind == TaskKind::collectItems)
            colours.push_back(task.target);
    return colours;
}

Pieces plainWithoutGoal(const Play& play) {
    return piecesWhere(play, [goals = colourGoals(play)](const Piece& piece) {
        return piece.isPlain() && std::ranges::find(goals, piece.colour) == goals.end();
    });
}

// Plain pieces in the colours that goals ask for take their places.
Pieces changeToGoals(Play& play, Pieces pieces) {
    const std::vector<Colour> goals = colourGoals(play);
    for (Piece*& piece : pieces) {
        const Colour colour = goals.empty() ? piece->colour : play.chance.pick(goals);
        play.vanish(*piece);
        piece = &play.putNew(Kind::gem, piece->cell, colour);
    }
    return pieces;
}

// Of the open goal that is nearest to its end.
Colour mostWantedColour(const Play& play) {
    Colour wanted = play.plan.colours().back();
    double mostDone = -1;
    for (const Task& task : play.session.tasks) {
        const bool isColour = task.kind == TaskKind::collectItems || task.kind == TaskKind::collectBlueberries;
        const double done = static_cast<double>(task.achieved) / std::max(task.amount, 1);
        if (isColour && !task.isDone() && done > mostDone) {
            mostDone = done;
            wanted = task.kind == TaskKind::collectItems ? task.target : kBlueberryColour;
        }
    }
    return wanted;
}

// The blasts

// A pair goes first, then the rectangle of three by four around it, then what is left of its line.
void blowRectangle(Play& play, const Piece& centre, Cell along) {
    const auto wayTo = [&](const Piece& piece) {
        const Cell way = piece.cell - centre.cell;
        return std::pair(way.row * along.row + way.column * along.column,
                         std::abs(way.row * along.column + way.column * along.row)); // ahead, beside
    };
    const auto isInPair = [&](const Piece& piece) {
        const auto [ahead, beside] = wayTo(piece);
        return beside == 0 && (ahead == 0 || ahead == 1);
    };
    const auto isInRectangle = [&](const Piece& piece) {
        const auto [ahead, beside] = wayTo(piece);
        return beside <= 1 && ahead >= -1 && ahead <= 2;
    };
    show(play, along.row == 0 ? BlastShape::row : BlastShape::column, centre);
    handOver(play, piecesWhere(play, isInPair), kNearPair, Scored::wrappedBombVictim);
    handOver(play, piecesWhere(play, [&](const Piece& piece) { return isInRectangle(piece) && !isInPair(piece); }), kRectangle,
             Scored::wrappedBombVictim);
    handOver(play, piecesWhere(play, [&](const Piece& piece) { return wayTo(piece).second == 0 && !isInRectangle(piece); }),
             kRestOfLine, Scored::wrappedBombVictim);
}

void blowRow3x4(Play& play, Piece& centre, int) { blowRectangle(play, centre, kLeft); }
void blowColumn4x3(Play& play, Piece& centre, int) { blowRectangle(play, centre, kDown); }

void blowCrossAndDiagonals(Play& play, Piece& centre, int) {
    play.blasts.xBlow(centre);
    show(play, BlastShape::cross, centre);
    for (Piece* piece : piecesWhere(play, [&](const Piece& other) {
             return other.cell.row == centre.cell.row || other.cell.column == centre.cell.column;
         }))
        handOver(play, {piece}, kBeforeCross + distanceBetween(piece->cell, centre.cell) * kBetweenVictimsTime,
                 Scored::stripedBombVictim);
}

void changeSquare(Play& play, Piece& centre, int) {
    const Pieces around = piecesWhere(play, [&](const Piece& piece) {
        const Cell way = piece.cell - centre.cell;
        return std::abs(way.row) <= 1 && std::abs(way.column) <= 1 && isStandardColor(piece.colour);
    });
    show(play, BlastShape::wrapped, centre);
    handOver(play, changeToGoals(play, around), kAfterChange, Scored::wrappedBombVictim);
}

// Another special follows in its place.
void blowTwice(Play& play, Piece& centre, int) {
    const Kind next = centre.is(Kind::wrappedBomb) ? Kind::crossBomb : Kind::wrappedBomb;
    const Colour colour = centre.colour;
    play.destroy.removeGems({&centre}, {.scoreType = Scored::wrappedBombVictim});
    Piece& follower = play.putNew(next, centre.cell, colour, -1, 0, &centre);
    follower.shielded = true;
    play.arm(follower);
}

void changeSome(Play& play, Piece& centre, int amount) {
    changeToGoals(play, someOf(play, plainWithoutGoal(play), amount));
    handOver(play, {&centre}, kAfterChange, Scored::match3);
}

void changeLine(Play& play, const Piece& centre, int Cell::*line, BlastShape shape) {
    Pieces changed = plainWithoutGoal(play);
    std::erase_if(changed, [&](const Piece* piece) { return piece->cell.*line != centre.cell.*line; });
    show(play, shape, centre);
    handOver(play, changeToGoals(play, changed), kAfterChange, Scored::stripedBombVictim);
}

void changeRow(Play& play, Piece& centre, int) { changeLine(play, centre, &Cell::row, BlastShape::row); }
void changeColumn(Play& play, Piece& centre, int) { changeLine(play, centre, &Cell::column, BlastShape::column); }

void changeAndCollect(Play& play, Piece&, int amount) {
    handOver(play, changeToGoals(play, someOf(play, plainWithoutGoal(play), amount)), kAtOnce, {});
}

// In a boss's level each piece that is collected hits him.
void collectWanted(Play& play, Piece& centre, int amount) {
    const Colour wanted = mostWantedColour(play);
    Pieces victims = someOf(play, piecesWhere(play, [&](const Piece& piece) { return piece.colour == wanted; }), amount);
    if (std::ranges::find(victims, &centre) == victims.end())
        victims.push_back(&centre);
    handOver(play, victims, kAfterChange, Scored::match3);
}

void bringWanted(Play& play, Piece&, int amount) {
    const Colour wanted = mostWantedColour(play);
    const Pieces others = piecesWhere(play, [&](const Piece& piece) { return piece.isPlain() && piece.colour != wanted; });
    for (Piece* piece : someOf(play, others, amount)) {
        play.vanish(*piece);
        play.putNew(wanted == kBlueberryColour ? Kind::blueberry : Kind::gem, piece->cell, wanted);
    }
    play.engine.startEngine();
}

void explodeAllSpecials(Play& play, Piece&, int) {
    Pieces specials = piecesWhere(play, [](const Piece& piece) { return piece.isExplosive(); });
    play.chance.shuffle(specials);
    for (Piece* piece : specials)
        play.destroy.processSpecialGem(*piece, false);
    play.engine.startEngine();
}

constexpr struct {
    std::string_view name;
    void (*blow)(Play& play, Piece& centre, int amount);
} kBlasts[] = {
    {"wrappedBlowRectRow3x4", blowRow3x4},
    {"wrappedBlowRectColumn4x3", blowColumn4x3},
    {"blowXRowColumn", blowCrossAndDiagonals},
    {"transform3x3", changeSquare},
    {"blowGreenYellow", blowTwice},
    {"transform2taskGems", changeSome},
    {"transformRow2TaskGems", changeRow},
    {"transformColumn2TaskGem", changeColumn},
    {"transformAndCollect2TaskGems", changeAndCollect},
    {"wrappedBlowHit3", collectWanted},
    {"wrappedBlowTransform4", bringWanted},
    {"explodeAllBoosters", explodeAllSpecials},
};

} // namespace

bool blowRare(Play& play, std::string_view name, Piece& centre, int amount) {
    const auto found = std::ranges::find(kBlasts, name, [](const auto& row) { return row.name; });
    if (found == std::end(kBlasts))
        return false;
    found->blow(play, centre, amount);
    return true;
}

} // namespace olvara::board

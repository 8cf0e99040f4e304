#pragma once

#include "board/BoardPlan.h"

#include <string_view>
#include <variant>
#include <vector>

namespace olvara::board {

// What has happened on the board, for those who show it or tell others. Twelve kinds for good; what only looks or sounds is a cue.

// How a piece looks from now on.
struct Look {
    Kind kind;
    int stage;
    Colour colour;
    Overlay overlay;
    bool ladybug;
    int count;

    bool operator==(const Look&) const = default;
};
inline Look lookOf(const Piece& piece) { return {piece.kind, piece.stage, piece.colour, piece.overlay, piece.ladybug, piece.count}; }

struct Appeared {
    PieceNumber piece;
    Look look;
    Place at;
    Steps shownAfter = 0;
    PieceNumber from = -1; // the piece that it has been made of or thrown by
};

enum class Motion : std::uint8_t { swap, fall, enter, teleport, shuffle, slide, belt, spin, ride, step, fly };
struct Moved {
    PieceNumber piece;
    Place from, to;
    Steps length;
    Steps after = 0;
    Motion motion = Motion::fall;
};

struct Changed {
    PieceNumber piece;
    Look look;
    Steps after = 0;
};

enum class Exit : std::uint8_t {
    silent,   // something has taken its place
    breaks,
    toTask,   // it flies to what collects it
    eaten,
    shrinks,
    explodes,
};
struct Gone {
    PieceNumber piece;
    Exit exit;
    Steps length; // until its cell can be free
};

// Something flies over the board: a net, ink, a baby turtle.
struct Thrown {
    std::string_view what;
    PieceNumber by;
    Place to;
    Steps length;
};

enum class BlastShape : std::uint8_t { row, column, cross, wideRow, wideColumn, wrapped, diagonals, colour, wholeBoard, colourWithSpecial };
struct Blast {
    BlastShape shape;
    PieceNumber centre;
    Place at;
    Colour colour;
    bool big = false;                 // by a swap of two that belong together
    std::vector<PieceNumber> targets; // of colour blasts
    int turned = 0;                   // of them, the last ones, that become specials
    int coins = 0;                    // that it pays at the end of a won level
};

struct Covered {
    Cell cell;
    CoverKind cover;
    int layers; // left
    int before;
};

struct ScoredPoints {
    Scored what;
    int points;
    Place at;
    Colour colour;
    PieceNumber piece;
    int cascade;
    std::vector<PieceNumber> pieces; // of a match
};

// A piece sets off for a task, or has reached it.
enum class TaskMoment : std::uint8_t { announced, arrived, completed, opened };
struct TaskTold {
    TaskMoment moment;
    int task;  // in the level's order
    int units = 0;
    bool counts = true;
    int fish = -1;             // the figure that came free
    Place from = {};
    Colour colour = kNoColour;
    std::string_view type = {}; // of a cover
    int flyDelay = 0;
};

enum class BossMoment : std::uint8_t { hit, beaten, throws };
struct BossTold {
    BossMoment moment;
    int hits; // so far
    std::string_view thrown;
    PieceNumber target = -1;
};

struct MovesTold {
    int left;
    bool more; // than before
};

enum class CueKind : std::uint8_t {
    landed,
    glows,
    stable,
    closeTutorial,
    endingBegins,
    finaleBegins,
    explosionsBegin,
    movesBecomeBombs,
    explosionsEnd,
    bombLaunched,
    bombLanded,
    reshuffle,
    cascade,
    specialMade,
    stumpsSlide,
    hammer,
    wand,
    torpedo,
    submarine,
    boosterFlies,
    boosterLands,
    obstaclesLanded,
    holesPlaced,
    toadstoolHit,
    hitInVain,
    basketTakes,
    cannonFires,
    beltRolls,
    spinnerTurns,
    bullStops,
    teleports,
    exits,
    minionStings,
    dragonFinished,
    breaksOpen,
    dropRatesChanged,
    progressMeasured
};
struct Cue {
    CueKind what;
    PieceNumber piece = -1;
    Place at = {};
    int value = 0;
    PieceNumber other = -1;
};

using News = std::variant<Appeared, Moved, Changed, Gone, Thrown, Blast, Covered, ScoredPoints, TaskTold, BossTold, MovesTold, Cue>;

} // namespace olvara::board

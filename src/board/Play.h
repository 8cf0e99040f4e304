#pragma once

#include "board/Agenda.h"
#include "board/Board.h"
#include "board/Chance.h"
#include "board/News.h"
#include "board/Session.h"
#include "board/Start.h"
#include "board/systems/Blasts.h"
#include "board/systems/ColourBag.h"
#include "board/systems/Covers.h"
#include "board/systems/DestroySystem.h"
#include "board/systems/DropSystem.h"
#include "board/systems/EndingSystem.h"
#include "board/systems/Engine.h"
#include "board/systems/HelpersSystem.h"
#include "board/systems/HintSystem.h"
#include "board/systems/InputSystem.h"
#include "board/systems/MatchingSystem.h"
#include "board/systems/ObstaclesSystem.h"
#include "board/systems/PredictionSystem.h"
#include "board/systems/RefillSystem.h"
#include "board/systems/SpecialMaking.h"

#include <functional>
#include <vector>

namespace olvara::board {

// One attempt as its rules see it: the board, what is due, the count, the systems that act on them, and the few ways in which
// rules change a piece. Whatever changes a piece goes through here, so that nothing happens unseen.
class Play {
    bool told = false; // the systems may tell something as soon as they are made
    std::vector<News> latest;

public:
    Play(const BoardPlan& plan, const Start& start, std::uint64_t seed);
    Play(const Play&) = delete;
    Play& operator=(const Play&) = delete;

    const BoardPlan& plan;
    const Start start;
    bool playing = false; // false while the first board is made

    Chance chance;
    Agenda agenda;
    Board board;
    EndingSystem ending;
    Covers covers;
    PredictionSystem prediction;
    ColourBag colours;
    Session session;
    Engine engine;
    DropSystem drops;
    RefillSystem refill;
    MatchingSystem matching;
    DestroySystem destroy;
    SpecialMaking specials;
    Blasts blasts;
    InputSystem input;
    ObstaclesSystem obstacles;
    HelpersSystem helpers;
    HintSystem hints;

    void after(Steps steps, Wait wait, Agenda::Deed deed) { agenda.after(steps, wait, std::move(deed)); }

    // News
    void keepNews(bool keep) { told = keep; }
    bool isTold() const { return told; } // spares rules the making of long news that nobody hears
    void tell(News news) {
        if (told)
            latest.push_back(std::move(news));
    }
    std::vector<News> takeNews() { return std::exchange(latest, {}); }

    // Pieces
    Piece& make(Kind kind, Cell cell, Colour colour = kNoColour, int stage = -1); // not on the board yet
    Piece& putNew(Kind kind, Cell cell, Colour colour = kNoColour, int stage = -1, Steps shownAfter = 0, const Piece* from = nullptr);
    void turnInto(Piece& piece, Kind kind);
    void setStage(Piece& piece, int stage);
    void setOverlay(Piece& piece, Overlay overlay, Steps seenAfter = 0);
    void setCount(Piece& piece, int count);
    bool freeLadybug(Piece& piece, int flyDelay = 0); // false: there was none
    using Arrival = std::function<void()>;
    struct Journey {
        Steps length;
        Motion motion;
        Steps after = 0;
        Wait wait = Wait::rest;
        std::optional<Place> from = {}; // where it isn't the piece's cell
        bool lands = true;              // takes its new cell on arrival
    };
    // The piece belongs to its new cell at once; the grid has it there from its arrival, unless the caller has put it before.
    void move(Piece& piece, Cell to, const Journey& journey, Arrival arrived = {});

    void remove(Piece& piece, int flyDelay = 0); // as players see it: it breaks, or flies to its task
    // Something takes its place: nothing counts, nobody is told but the view.
    void vanish(Piece& piece, Exit exit = Exit::silent, Steps length = 0);
    void announceDestruction(Piece& piece);      // it is gone; once

    void arm(Piece& piece); // it glows and goes off later
    void disarm(Piece& piece);
    void goOff(Piece& piece);

private:
    bool isTakenWhole(const Piece& piece) const;
    Steps lengthOfRemoval(const Piece& piece) const;
};

} // namespace olvara::board

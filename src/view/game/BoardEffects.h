#pragma once

#include "board/News.h"
#include "core/vos/TextStyle.h"
#include "platform/display/Container.h"
#include "platform/time/Tweens.h"

#include <functional>
#include <string_view>

namespace olvara {

// Blasts, beams, boosters that pass over the board, points that rise from it, and the sounds that go with them.
class BoardEffects {
public:
    // Where a piece is seen now.
    using PlaceOf = std::function<Point(board::PieceNumber)>;
    BoardEffects(Tweens& motion, const Ref<Container>& layer, PlaceOf placeOf);

    void show(const board::Blast& blast);
    void show(const board::ScoredPoints& points);
    void show(const board::Thrown& thrown);
    void show(const board::Cue& cue);
    void showDuelScore(int points, Point at); // of goals
    void flyIntoBasket(const board::Cue& cue, Point place);

private:
    struct BeamLook {
        double rate;                // frames a second
        std::string_view atTarget;  // frames too; empty: nothing
    };
    static const BeamLook kCombined, kTurning, kSingle;

    void sendBeams(const board::Blast& blast);
    void sendBeam(Point from, board::PieceNumber target, const BeamLook& look);
    void spreadRing(Point at);
    void raiseScore(int points, Point at, const TextStyle& style, double rises);
    Point freePlaceFor(const TextField& score, Point place) const;
    void flyOver(const board::Cue& cue);
    void fly(const Ref<DisplayObject>& object, Point from, Point to, double seconds, double delay, Ease ease = Ease::linear);

    Tweens& motion;
    const Ref<Container> layer; // in units of the board
    const PlaceOf placeOf;
};

} // namespace olvara

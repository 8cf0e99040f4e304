#pragma once

#include "board/News.h"
#include "platform/display/Container.h"
#include "platform/time/Tweens.h"
#include "view/game/PieceLooks.h"

#include <vector>

namespace olvara {

// A piece as the player sees it: its picture, what lies over it, its number. It follows what the rules tell; they never wait for
// it. Its position is the middle of its cell, in units of the board.
class GemView : public Container {
public:
    GemView(Tweens& motion, const board::Look& look);

    const board::Look& look() const { return shown; }
    void change(const board::Look& look); // with what the player sees of the change
    void wear(const Ref<Container>& clothes); // what its look doesn't tell, such as the inside of a basket
    void eat(const board::Look& prey);        // a crab that has come up under it

    void travel(const board::Moved& move);
    void land();
    void bounceOff(Point other, bool atRope); // a refused swap
    void leave(board::Exit exit, board::Steps length);
    void glow(bool glows); // it will go off
    void highlight();      // it has just become something better
    void select(bool isSelected);
    void act();      // throw, spit, sting: what it can do
    void takeHit();  // without a change that can be seen
    void fadeIn();
    void appear();
    void breakOpen(); // an egg, or a berry that bursts

    bool isBusy() const { return motion.isTweened(*this); }
    Point middle() const; // of all its cells
    Point placeFor(board::Colour colour) const; // where a basket holds its pieces of the colour
    static Point placeOf(board::Place place); // the middle of a cell
    static constexpr double seconds(board::Steps steps) { return steps / static_cast<double>(board::kStepsASecond); }

private:
    void rebuild();
    void addPicture();
    void addOverlay();
    void addCocoon();
    void putOn();
    bool changeInPlace(const board::Look& former);
    bool play(const std::string& sequence); // and back to rest
    bool becomeAnother(board::Kind former);
    bool wearOrRecover(const board::Look& former);
    bool loseLife();
    void sound(Moment moment);
    void digIn();
    void breakUp();
    void explode(double delay);
    void tick();
    void comeToFront();
    void swirlAway(); // what is left of it as a whirlpool takes it
    void removeOverlay(board::Overlay former);
    void brighten(double amount);
    Ref<DisplayObject> addHalo();

    Tweens& motion;
    board::Look shown;
    const Ref<Container> body = make<Container>(); // squeezed and stretched as it falls
    Ref<DisplayObject> picture;
    Ref<DisplayObject> overlay;
    Ref<Container> clothes;
    Ref<DisplayObject> halo; // of a piece that will go off
    bool isFalling = false;
    bool isLeaving = false;
};

} // namespace olvara

#pragma once

#include "platform/display/Stage.h"
#include "platform/display/Touch.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/Surface.h"
#include "platform/time/Clock.h"

#include <functional>
#include <vector>

namespace olvara {

// Where a finger is, in pixels of the surface, as the system tells it.
struct Pointer {
    int id = 0;
    TouchPhase phase = TouchPhase::began; // "ended" with cancelled set: taken away by the system
    Point pixels;
    bool cancelled = false;
};

// One 2D picture on the shared surface with a stage, touches and an animation clock of its own. Its owner steps it: one
// step does touches, frame events, animations and drawing. A layer that is not stepped stands still and hears only
// touches that began while it was stepped.
class Layer : public EventDispatcher {
public:
    Layer(Surface& surface, const Clock& clock, Rectangle viewport, double stageWidth, double stageHeight);
    ~Layer() override;

    Stage& stage() const { return *top; }
    const Rectangle& viewport() const { return view; } // pixels
    void setViewport(const Rectangle& viewport);
    double contentScale() const { return view.width / top->stageWidth(); } // pixels for a unit

    void start();
    void stop();
    void step(double seconds); // nothing while stopped
    void draw();               // only the drawing part of a step
    bool isStepped() const { return stepped; } // at this moment: its work is running

    void point(const Pointer& pointer); // kept until the next step
    // From now on a finger is heard only by the object, on which it lies, and by those above it. What lies below hears that
    // the finger has left, as if the system had taken it away.
    void claimTouch(int id, const DisplayObject& by);
    // Fingers that are down are heard by nobody from now on: what they lie on is covered.
    void letGoOfTouches();
    // Something else lies there now. A finger that taps on at the same place still means what it has tapped: nobody hears it.
    void endTaps();

    // Moves things that have a time of their own: frame clips, particles, animation clips. Disposed ones fall off.
    void animate(Ref<EventDispatcher> object, std::function<void(double seconds)> advance);
    void stopAnimating(const EventDispatcher* object);
    bool isAnimated(const EventDispatcher* object) const;

    int frames() const;    // begun so far
    int drawCalls() const; // in the last one

private:
    Rectangle view;
    Ref<Stage> top;
    bool runs = false, stepped = false;
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace olvara

#pragma once

#include "platform/display/Layer.h"

#include <vector>

namespace olvara {

// Follows the fingers on a layer and tells the objects under them. What the system tells between two steps of the layer
// is kept; a touch that no step followed at once was not meant for this layer and is never heard.
class TouchTracker {
public:
    TouchTracker(Layer& layer, const Clock& clock);

    void take(const Pointer& pointer);
    void step(); // sends what has come since the last one
    void claim(int id, const DisplayObject& by); // see Layer::claimTouch
    void letGo();                                // see Layer::letGoOfTouches
    void endTaps();                              // see Layer::endTaps

private:
    using Path = std::vector<Ref<EventDispatcher>>;

    // A finger on the layer, or the mouse over it.
    struct Finger {
        Touch touch;
        bool hasNews = false;
    };

    // A finger that taps again and again at one place. Some browsers give it another number each time.
    struct Taps {
        int id;
        Point place;
        double last;    // milliseconds; when it came down or was lifted
        int inVain = 0; // so many more mean something that has gone
    };

    void forgetUnstepped();
    void apply(const Pointer& pointer);
    void put(int id, TouchPhase phase, Point global);
    bool meansWhatHasGone(int id, Point global);
    void move(Finger& finger, TouchPhase phase, Point global);
    void takeAway(int id);
    void leave(const Path& before, const Path& now);
    void tell();
    Finger* find(int id);

    Layer& layer;
    const Clock& clock;
    std::vector<Pointer> arrived;
    double arrivedAt = 0, lastStep; // milliseconds
    std::vector<Finger> fingers;
    std::vector<Taps> taps; // others may rest on the screen
    Path left; // objects whose finger has gone without an end
    bool hasLetGo = false; // since the last event was made
};

} // namespace olvara

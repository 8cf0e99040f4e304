#pragma once

#include "platform/display/Container.h"
#include "platform/display/Touch.h"

#include <optional>

namespace olvara {

class NativeEvent;

// Shows something larger than its window, the viewport, which the player drags, throws, pinches and zooms with the wheel.
// It always covers the viewport, but for a small tolerance. Sends "change" with every movement and "complete" when one has
// come to rest. Where the content is pulled beyond its upper or lower edge it tells so with a ScreenEvent
// "ScreenEvent::contentBoundsAdjusted" instead of coming to rest, for an owner that then shows the next part of a long way.
class TouchSheet : public Container {
public:
    inline static bool ROUND_COORDINATES = true;
    inline static double MIN_DRAG_DISTANCE = 3;      // units that a finger may move before it drags
    inline static double MIN_THROW_DISTANCE = 0;     // units of its last movement
    inline static double THROW_INERTIA_DELAY = 0.45; // seconds until a thrown sheet rests

    // viewport: in own coordinates. scrollerTolerance: units by which an edge may come inside it. zoomTolerance: the
    // largest zoom is 1 more. The edges are only told with useAdvancedCalcs.
    TouchSheet(const Ref<DisplayObject>& contents, const Rectangle& viewport, int scrollerTolerance = 0, double zoomTolerance = 0,
               bool clips = false, bool useAdvancedCalcs = true);

    int scrollerTolerance;
    double zoomTolerance;
    bool lockScroll = false, lockZoom = false;
    Point topBoundaryPoint; // its y keeps the upper edge as far above 0

    const Ref<DisplayObject>& contents() const { return content; }
    void setContents(const Ref<DisplayObject>& contents);
    const Rectangle& viewport() const { return window; }
    void setViewport(const Rectangle& viewport); // resets the zoom
    bool enabled() const { return isEnabled; }
    void setEnabled(bool enabled);

    // A direct one that runs into the upper or lower edge tells it and disables the sheet until its owner has dealt with it.
    void scroll(Point delta, bool tweened = false, bool directCall = true, bool preventAutoAdjust = false);
    // Brings a point of the content to the middle.
    void autoZoom(Point point, bool tweened = false, bool preventAutoAdjust = false);
    void zoomOutAndReset();
    void moveToTop();
    void moveToBottom();
    Rectangle contentBounds() const { return content ? content->bounds() : Rectangle(); }
    Point scrollPos() const; // from 0 at the first edge to 1 at the other

    void dispose() override;

private:
    // A finger on the sheet and where the content was when it came.
    struct Drag {
        Point finger, origin;
        bool moves = false;
        Point last = {}; // movement, which becomes the throw
        double lastTime = 0;
    };

    void onTouch(TouchEvent& event);
    void onWheel(NativeEvent& event);
    void takeHold(const Touch& touch);
    void drag(const Touch& touch);
    void letGo(const Touch& touch);
    void pinch(const Touch& one, const Touch& other);
    void zoomAt(Point pointInContent, Point place, double factor);

    Rectangle placedAt(Point corner) const;
    int holdInside(Rectangle& place, double tolerance, bool checksEdges) const;
    Point positionFor(const Rectangle& place) const;
    void limitZoom();
    void moveTo(Point position, double seconds);
    void snap();
    void changed();
    void tellEdge(int code);

    Ref<DisplayObject> content;
    Rectangle window;
    bool clips, tellsEdges;
    bool isEnabled = true;
    std::optional<Drag> held;
    bool hadMoreFingers = false;
};

} // namespace olvara

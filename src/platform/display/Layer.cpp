#include "platform/display/Layer.h"

#include "platform/base/Hold.h"
#include "platform/display/AnimationClock.h"
#include "platform/display/TouchTracker.h"
#include "platform/event/Errors.h"

namespace olvara {

struct Layer::Inside {
    Inside(Layer& layer, Surface& surface, const Clock& clock) : surface(surface), canvas(surface), touches(layer, clock) {}

    const Surface& surface;
    Canvas canvas;
    TouchTracker touches;
    AnimationClock animations;
    int frames = 0;
};

Layer::Layer(Surface& surface, const Clock& clock, Rectangle viewport, double stageWidth, double stageHeight)
    : view(viewport), top(make<Stage>(*this, stageWidth, stageHeight)), inside(std::make_unique<Inside>(*this, surface, clock)) {}

Layer::~Layer() {
    runGuarded([this] { top->dispose(); });
}

void Layer::setViewport(const Rectangle& viewport) { view = viewport; }
void Layer::start() { runs = true; }
void Layer::stop() { runs = false; }

void Layer::step(double seconds) {
    if (!runs || stepped)
        return;
    const Ref<Layer> self(this); // a listener may let go of it
    stepped = true;
    const Hold running([this] { stepped = false; });

    ++inside->frames;
    inside->touches.step();
    top->enterFrame(seconds);
    inside->animations.advance(seconds);
    draw();
}

void Layer::draw() {
    if (!inside->surface.draws())
        return; // without a card nobody sees it, and it takes half of a turn's time
    const double scale = contentScale();
    inside->canvas.begin(view);
    top->drawIn(inside->canvas, {{scale, 0, 0, scale, view.x, view.y}, 1});
    inside->canvas.end();
}

void Layer::point(const Pointer& pointer) { inside->touches.take(pointer); }
void Layer::claimTouch(int id, const DisplayObject& by) { inside->touches.claim(id, by); }
void Layer::letGoOfTouches() { inside->touches.letGo(); }
void Layer::endTaps() { inside->touches.endTaps(); }

void Layer::animate(Ref<EventDispatcher> object, std::function<void(double seconds)> advance) {
    inside->animations.add(std::move(object), std::move(advance));
}
void Layer::stopAnimating(const EventDispatcher* object) { inside->animations.remove(object); }
bool Layer::isAnimated(const EventDispatcher* object) const { return inside->animations.has(object); }

int Layer::frames() const { return inside->frames; }
int Layer::drawCalls() const { return inside->canvas.drawCalls(); }

} // namespace olvara

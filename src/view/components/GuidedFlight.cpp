#include "view/components/GuidedFlight.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/events/ScreenEvent.h"

#include <algorithm>
#include <utility>

namespace olvara {

namespace {

constexpr double kShortestRest = 0.1; // seconds, after a turn

double now() { return Runtime::application().clock().milliseconds() / 1000; }

// Its tween holds it.
class GuidedFlight : public Counted {
public:
    GuidedFlight(const Ref<DisplayObject>& thing, std::function<Point()> goal, const Flight& plan)
        : thing(thing), goal(std::move(goal)), plan(plan), leaves(now() + plan.delay) {
        Context::dispatcher().listen(ScreenEvent::RESIZE, this, [this](Event&) {
            Runtime::application().timers().after(0, this, [this] { goOn(); }); // everything stands anew then
        });
    }

    void begin(Flight flight) {
        flight.onComplete = [self = Ref(this)] {
            if (self->plan.onComplete)
                self->plan.onComplete();
        };
        tween = AlignUtil::flyPath(thing, goal(), std::move(flight));
    }

private:
    void goOn() {
        const Ref<GuidedFlight> self(this);
        if (const Ref<Tween> way = tween.lock())
            way->kill();
        AlignUtil::keepOnScreen(thing);
        const double passed = now() - leaves; // less than none before it leaves
        begin({.scale = plan.scale,
               .duration = std::max(plan.duration - std::max(passed, 0.0), kShortestRest),
               .delay = std::max(-passed, 0.0),
               .curvature = 0});
    }

    const Ref<DisplayObject> thing;
    const std::function<Point()> goal;
    const Flight plan;
    const double leaves; // seconds
    Weak<Tween> tween;
};

} // namespace

void flyToGoal(const Ref<DisplayObject>& thing, std::function<Point()> goal, Flight flight) {
    make<GuidedFlight>(thing, std::move(goal), flight)->begin(std::move(flight));
}

} // namespace olvara

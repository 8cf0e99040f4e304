#include "view/components/FlyingItem.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "platform/display/Image.h"

#include <utility>

namespace olvara {

namespace {

constexpr double kThrownUp = -20; // units a frame
constexpr double kDamping = 0.92;
constexpr double kNear = 100;        // units; from there it glides
constexpr double kGlideFrames = 30;  // a second, as its speed counts there
constexpr double kScaleAtGoal = 0.1;

} // namespace

FlyingItem::FlyingItem(double amount) : value(static_cast<int>(amount)) {
    addChild(make<Image>(Context::assetsManager().getTexture("olvara/cash")));
    setTouchable(false);
    listen("enterFrame", this, &FlyingItem::onFrame);
}

void FlyingItem::fly(Point goal, double speed, Point startVelocity, std::function<void()> onComplete) {
    destination = goal;
    pull = speed;
    velocity = {startVelocity.x, kThrownUp};
    whenThere = std::move(onComplete);
    homing = true;
}

void FlyingItem::onFrame() {
    if (!homing)
        return;
    const Point way = destination - position();
    if (const double length = way.length(); length > 0)
        velocity = velocity + way * (pull / length);
    velocity = velocity * kDamping;
    setPosition(position() + velocity);
    if (const double distance = (destination - position()).length(); distance < kNear)
        glide(distance);
}

void FlyingItem::glide(double distance) {
    homing = false;
    const double speed = velocity.length();
    const double seconds = speed > 0 ? distance / speed / kGlideFrames : 0;
    Runtime::application().tweens().to(*this, seconds, {{prop::x, destination.x}, {prop::y, destination.y}, {prop::scale, kScaleAtGoal}},
                                       {.onComplete = std::exchange(whenThere, nullptr)});
}

} // namespace olvara

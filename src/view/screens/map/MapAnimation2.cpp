#include "view/screens/map/MapAnimation2.h"

#include "core/Runtime.h"
#include "core/utils/ClipUtils.h"
#include "core/utils/MathUtil.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace olvara {

namespace {

constexpr const char* kBundle = "mapsanim";
constexpr Point kFeet{45, 64}; // of all figures
constexpr double kFadeTime = 0.5; // seconds
constexpr int kTries = 20;        // at a step that fits into the area

Random& chance() { return Runtime::application().lookRandom(); }
Timers& timers() { return Runtime::application().timers(); }

// A whole number out of a range of the record; none for an empty one.
std::optional<int> drawnFrom(const std::vector<double>& range) {
    if (range.empty())
        return {};
    return static_cast<int>(std::lround(MathUtil::randomNumber(range.front(), range.back(), chance())));
}

// Which way a step of that length fits between two limits: 1, -1, by chance where both do, and 0 where none does.
int directionOf(double step, double from, double low, double high) {
    const bool fitsBack = from - step >= low, fitsOn = from + step <= high;
    return fitsBack && fitsOn ? MathUtil::randomSign(0.5, chance()) : fitsOn ? 1 : fitsBack ? -1 : 0;
}

} // namespace

MapAnimation2::MapAnimation2(const Ref<MapAnimationVO2>& record, Point row) : record(record), row(row) {
    setTouchable(false);
    ClipUtils::loadAssets(kBundle, [self = Weak(this)] {
        if (const Ref<MapAnimation2> creature = self.lock(); creature && !creature->disposed())
            creature->appear();
    });
}

void MapAnimation2::appear() {
    const auto clip = make<ClipProxy>(record->type, kBundle);
    if (!clip->animation() || !clip->animation()->hasSequence("idle"))
        return;
    figure = clip;
    figure->setPivot(kFeet.x, kFeet.y);
    addChild(figure);
    figure->setPosition(record->irregular ? row + Point{1.0 * record->x, 1.0 * record->y} : spotInArea());
    if (!sleeps)
        live();
}

Point MapAnimation2::spotInArea() const {
    return row + Point{std::round(MathUtil::randomNumber(record->x0, record->x1, chance())),
                       std::round(MathUtil::randomNumber(record->y0, record->y1, chance()))};
}

void MapAnimation2::live() {
    if (record->irregular || record->irregularDynamic)
        turnUp();
    else
        walk();
}

void MapAnimation2::turnUp() {
    if (record->irregularDynamic && record->allowRevert && MathUtil::flipCoin(0.5, chance()))
        figure->setScaleX(-figure->scaleX());
    if (record->irregular && record->delay.empty())
        figure->gotoAndLoop("idle");
    else
        idle();
}

// Once; after a pause it turns up again, there or elsewhere.
void MapAnimation2::idle() {
    figure->gotoAndPlay("idle", [this] {
        pauseThen([this] {
            if (record->irregularDynamic)
                figure->setPosition(spotInArea());
            turnUp();
        });
    });
}

void MapAnimation2::walk() {
    const Point from = figure->position();
    int step = 0, way = 0;
    for (int tries = 0; way == 0 && tries < kTries; ++tries) {
        step = drawnFrom(record->deltaX).value_or(0);
        way = directionOf(step, from.x, row.x + record->x0, row.x + record->x1);
    }
    if (way == 0 || step <= 0 || record->speed <= 0) { // the record leaves it no room
        figure->gotoAndLoop("idle");
        return;
    }
    const int climb = std::max(0, drawnFrom(record->deltaY).value_or(0));
    const Point path{static_cast<double>(step * way),
                     static_cast<double>(climb * directionOf(climb, from.y, row.y + record->y0, row.y + record->y1))};
    figure->setScaleX(record->reverted ? -way : way);
    figure->gotoAndLoop("walk");
    Runtime::application().tweens().to(*figure, path.length() / record->speed, {{prop::x, from.x + path.x}, {prop::y, from.y + path.y}},
                                       {.ease = Ease::linear, .owner = this, .onComplete = [this] { rest(); }});
}

// Now and then it looks about for a while before it walks on.
void MapAnimation2::rest() {
    const int looks = drawnFrom(record->idleCount).value_or(0);
    if (looks > 0 && MathUtil::flipCoin(0.5, chance()))
        lookAbout(looks);
    else
        walk();
}

void MapAnimation2::lookAbout(int times) {
    figure->gotoAndPlay("idle", [this, times] {
        if (times > 1)
            lookAbout(times - 1);
        else
            pauseThen([this] { walk(); });
    });
}

void MapAnimation2::pauseThen(std::function<void()> go) {
    pause = timers().after(drawnFrom(record->delay).value_or(0) * 1000.0, this, std::move(go));
}

void MapAnimation2::disabled() {
    if (std::exchange(sleeps, true) || !figure)
        return;
    timers().cancel(std::exchange(pause, 0));
    Runtime::application().tweens().killOf(*figure);
    figure->stop();
}

void MapAnimation2::enabled() {
    if (!std::exchange(sleeps, false) || !figure)
        return;
    figure->setAlpha(0);
    Runtime::application().tweens().to(*figure, kFadeTime, {{prop::alpha, 1}});
    live();
}

} // namespace olvara

#include "core/ui/LinearProgress.h"

#include "core/Runtime.h"
#include "core/utils/MathUtil.h"

namespace olvara {

LinearProgress::LinearProgress(const Ref<Texture>& bar, const Ref<Texture>& meter, Point place, bool tweened, std::string axis,
                               bool invertDirection)
    : tweened(tweened), barImage(make<Image>(bar)), meterImage(make<Image>(meter)), isHorizontal(axis == HORIZONTAL_SCALE),
      growsBackwards(isHorizontal == invertDirection), direction(std::move(axis)),
      length(isHorizontal ? meterImage->width() : meterImage->height()) {
    addChild(barImage);
    addChild(meterImage);

    // The end that stays is the pivot.
    const double end = growsBackwards ? length : 0;
    const Point fixedEnd = isHorizontal ? Point{end, 0} : Point{0, end};
    meterImage->setPivot(fixedEnd.x, fixedEnd.y);
    meterImage->setPosition(place + fixedEnd);
    show(shown);
}

void LinearProgress::setValue(double value) {
    if (movement)
        movement->kill();
    movement = nullptr;
    if (!tweened) {
        show(value);
        return;
    }
    const auto moving = make<Number>(shown);
    const auto showStep = [this, moving = moving.get()] {
        show(moving->value);
        if (const auto tell = tweenUpdate)
            tell();
    };
    movement = Runtime::application().tweens().to(*moving, TWEEN_DURATION, {{property<&Number::value>, clamped(value)}},
                                                  {.owner = this, .onStep = showStep});
}

void LinearProgress::setInitialValue(double value) {
    if (movement)
        movement->kill();
    show(value);
}

void LinearProgress::setLimits(double newLeast, double newMost, double current) {
    least = newLeast;
    most = newMost;
    setInitialValue(current);
}

double LinearProgress::clamped(double value) const { return MathUtil::clampNumber(value, least, most); }
double LinearProgress::ratioOf(double value) const { return most > least ? (clamped(value) - least) / (most - least) : 0; }

// Shows that part of the meter's picture which lies at its fixed end.
void LinearProgress::show(double value) {
    shown = clamped(value);
    if (!meterImage)
        return;
    const double ratio = ratioOf(shown);
    const double from = growsBackwards ? 1 - ratio : 0, to = growsBackwards ? 1 : ratio;
    if (isHorizontal) {
        meterImage->setScaleX(ratio);
        meterImage->setCorners({{{from, 0}, {to, 0}, {from, 1}, {to, 1}}});
    } else {
        meterImage->setScaleY(ratio);
        meterImage->setCorners({{{0, from}, {1, from}, {0, to}, {1, to}}});
    }
}

Point LinearProgress::getValuePosition(double value) const {
    const double way = length * ratioOf(value) * (growsBackwards ? -1 : 1);
    return matrix().apply(originPosition() + (isHorizontal ? Point{way, 0} : Point{0, way}));
}

Point LinearProgress::originPosition() const { return meterImage ? meterImage->position() : Point(); }

void LinearProgress::destroy() {
    if (movement)
        movement->kill();
    for (auto* image : {&barImage, &meterImage})
        if (const auto gone = std::exchange(*image, nullptr))
            gone->removeFromParent(true);
}

void LinearProgress::dispose() {
    destroy();
    Container::dispose();
}

} // namespace olvara

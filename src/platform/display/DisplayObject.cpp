#include "platform/display/DisplayObject.h"

#include "platform/display/Stage.h"
#include "platform/graphics/Filter.h"
#include "platform/time/PropertyParts.h"

#include <cmath>
#include <numbers>

namespace olvara {

namespace {

// The scale is those across and down together.
[[maybe_unused]] const bool isScaleKnown = [] {
    propertyParts().push_back({prop::scale, prop::scaleX, prop::scaleY});
    return true;
}();

} // namespace

struct DisplayObject::Extras {
    Ref<Filter> filter;
    Ref<DisplayObject> mask;
    std::optional<Rectangle> clip;
    int masked = 0; // objects that this one is a mask of
};

DisplayObject::DisplayObject() = default;

DisplayObject::~DisplayObject() { setMask(nullptr); }

DisplayObject::Extras& DisplayObject::extras() {
    if (!extrasIfAny)
        extrasIfAny = std::make_unique<Extras>();
    return *extrasIfAny;
}

// Place

void DisplayObject::setX(double x) { setPosition(x, place.y); }
void DisplayObject::setY(double y) { setPosition(place.x, y); }

void DisplayObject::setPosition(double x, double y) {
    place = {x, y};
    matrixIsOld = true;
}

void DisplayObject::setPivot(double x, double y) {
    pivot = {x, y};
    matrixIsOld = true;
}

void DisplayObject::centrePivot() {
    const Point middle = ownBounds().centre();
    setPivot(middle.x, middle.y);
}

void DisplayObject::setScaleX(double scale) {
    scaling.x = scale;
    matrixIsOld = true;
}

void DisplayObject::setScaleY(double scale) {
    scaling.y = scale;
    matrixIsOld = true;
}

void DisplayObject::setScale(double scale) {
    scaling = {scale, scale};
    matrixIsOld = true;
}

void DisplayObject::setRotation(double radians) {
    angle = radians;
    matrixIsOld = true;
}

void DisplayObject::setSkew(double x, double y) {
    skew = {x, y};
    matrixIsOld = true;
}

void DisplayObject::setAlpha(double alpha) { opacity = alpha > 0 ? std::min(alpha, 1.0) : 0; }
void DisplayObject::setVisible(bool visible) { isVisible = visible; }
void DisplayObject::setTouchable(bool touchable) { isTouchable = touchable; }

const Matrix& DisplayObject::matrix() const {
    if (!matrixIsOld)
        return matrixNow;
    matrixIsOld = false;

    Matrix& m = matrixNow;
    if (angle == 0 && skew == Point{}) {
        m = {scaling.x, 0, 0, scaling.y, 0, 0};
    } else {
        const double xAxis = angle + skew.y, yAxis = angle + skew.x;
        const double cosine = std::cos(xAxis), sine = std::sin(xAxis);
        const bool isTurnOnly = skew.x == skew.y;
        m.a = scaling.x * cosine;
        m.b = scaling.x * sine;
        m.c = -scaling.y * (isTurnOnly ? sine : std::sin(yAxis));
        m.d = scaling.y * (isTurnOnly ? cosine : std::cos(yAxis));
    }
    m.tx = place.x - m.a * pivot.x - m.c * pivot.y;
    m.ty = place.y - m.b * pivot.x - m.d * pivot.y;
    return m;
}

void DisplayObject::setMatrix(const Matrix& matrix) {
    place = matrix.apply(pivot);
    scaling = {std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d)};

    // A mirrored matrix counts as a negative scale, not as half a turn of one axis.
    const bool isMirrored = matrix.a * matrix.d - matrix.b * matrix.c < 0;
    const double signX = isMirrored && matrix.a < 0 ? -1 : 1, signY = isMirrored && matrix.a >= 0 ? -1 : 1;
    scaling = {scaling.x * signX, scaling.y * signY};
    const double xAxis = std::atan2(matrix.b * signX, matrix.a * signX);
    const double yAxis = std::atan2(-matrix.c * signY, matrix.d * signY);
    angle = xAxis;
    skew = {std::remainder(yAxis - xAxis, 2 * std::numbers::pi), 0};
    matrixNow = matrix; // exactly the one that was set
    matrixIsOld = false;
}

Matrix DisplayObject::matrixTo(const DisplayObject* space) const {
    // Up to the first object that the space lies in too: the inverse of anything above may not exist.
    const auto contains = [space](const DisplayObject* object) {
        const DisplayObject* above = space;
        while (above && above != object)
            above = above->parentObject;
        return above != nullptr;
    };
    Matrix up;
    const DisplayObject* common = this;
    for (; common && !contains(common); common = common->parentObject)
        up = common->matrix().after(up);

    Matrix fromSpace;
    for (const DisplayObject* object = space; object != common; object = object->parentObject)
        fromSpace = object->matrix().after(fromSpace);
    return space == common ? up : fromSpace.inverse().after(up);
}

// Bounds

double DisplayObject::width() const { return bounds().width; }
double DisplayObject::height() const { return bounds().height; }

namespace {

// Sets a scale so that the size, measured with it, becomes the wanted one.
template <class Measure, class SetScale> void scaleToSize(double wanted, double scale, Measure measure, SetScale setScale) {
    if (scale == 0)
        setScale(1);
    const double present = measure();
    setScale(present > 0 ? (scale == 0 ? 1 : scale) * wanted / present : scale);
}

} // namespace

void DisplayObject::setWidth(double width) {
    scaleToSize(width, scaling.x, [this] { return this->width(); }, [this](double scale) { setScaleX(scale); });
}

void DisplayObject::setHeight(double height) {
    scaleToSize(height, scaling.y, [this] { return this->height(); }, [this](double scale) { setScaleY(scale); });
}

double DisplayObject::ownLength(double lengthInParent, double scale) {
    return scale == 0 ? lengthInParent : lengthInParent / std::abs(scale);
}

Rectangle DisplayObject::boundsIn(const DisplayObject* space) const { return matrixTo(space).boundsOf(ownBounds()); }
Rectangle DisplayObject::bounds() const { return matrix().boundsOf(ownBounds()); }
Point DisplayObject::localToGlobal(Point point) const { return matrixTo(nullptr).apply(point); }
Point DisplayObject::globalToLocal(Point point) const { return matrixTo(nullptr).inverse().apply(point); }

// The tree

Stage* DisplayObject::stage() const { return dynamic_cast<Stage*>(const_cast<DisplayObject*>(this)->root()); }

DisplayObject* DisplayObject::root() {
    DisplayObject* top = this;
    while (top->parentObject)
        top = top->parentObject;
    return top;
}

EventDispatcher* DisplayObject::bubblesTo() const { return parentObject; }

void DisplayObject::removeFromParent(bool dispose) {
    const Ref<DisplayObject> self(this);
    if (parentObject)
        parentObject->removeChild(self);
    if (dispose)
        this->dispose();
}

void DisplayObject::dispose() {
    if (isDisposed)
        return;
    const Ref<DisplayObject> self(this);
    removeFromParent(); // which it still hears
    isDisposed = true;
    unlistenAll();
    if (extrasIfAny) {
        setMask(nullptr);
        extrasIfAny->filter = nullptr;
    }
}

void DisplayObject::listenerAdded(std::string_view type) {
    if (type != FrameEvent::kType)
        return;
    if (Stage* const top = stage())
        top->tellFramesTo(*this);
}

// Looks

void DisplayObject::setFilter(Ref<Filter> filter) { extras().filter = std::move(filter); }

const Ref<Filter>& DisplayObject::filter() const {
    static const Ref<Filter> none;
    return extrasIfAny ? extrasIfAny->filter : none;
}

void DisplayObject::setMask(Ref<DisplayObject> mask) {
    if (this->mask() == mask || mask == this)
        return;
    if (const Ref<DisplayObject>& old = this->mask())
        --old->extras().masked;
    if (mask)
        ++mask->extras().masked;
    extras().mask = std::move(mask);
}

const Ref<DisplayObject>& DisplayObject::mask() const {
    static const Ref<DisplayObject> none;
    return extrasIfAny ? extrasIfAny->mask : none;
}

void DisplayObject::setClip(std::optional<Rectangle> clip) { extras().clip = clip; }

Rectangle DisplayObject::maskInParent() const {
    const DisplayObject& shape = *extrasIfAny->mask;
    return shape.parentObject ? shape.boundsIn(parentObject) : shape.bounds();
}

DisplayObject* DisplayObject::hitTest(Point point) { return ownBounds().contains(point) ? this : nullptr; }

DisplayObject* DisplayObject::hitTestInParent(Point point) {
    const Matrix& m = matrix();
    if (!isVisible || !isTouchable || m.a * m.d == m.b * m.c)
        return nullptr;
    const Point inside = m.inverse().apply(point);
    if (extrasIfAny) {
        const Extras& with = *extrasIfAny;
        const bool isCutAway = (with.clip && !with.clip->contains(inside)) || (with.mask && !maskInParent().contains(point));
        if (with.masked > 0 || isCutAway)
            return nullptr;
    }
    return hitTest(inside);
}

void DisplayObject::drawIn(Canvas& canvas, const DrawState& parentState) {
    if (!isVisible || opacity == 0 || isDisposed)
        return;
    const DrawState state{parentState.toPixels.after(matrix()), static_cast<float>(parentState.alpha * opacity)};
    if (extrasIfAny)
        drawWithExtras(canvas, parentState, state);
    else
        draw(canvas, state);
}

void DisplayObject::drawWithExtras(Canvas& canvas, const DrawState& parentState, const DrawState& state) {
    const Extras& with = *extrasIfAny;
    if (with.masked > 0)
        return;

    std::optional<Rectangle> cut;
    if (with.mask)
        cut = parentState.toPixels.boundsOf(maskInParent());
    if (with.clip) {
        const Rectangle clip = state.toPixels.boundsOf(*with.clip);
        cut = cut ? cut->intersectedWith(clip) : clip;
    }
    if (cut && (cut->empty() || !canvas.isVisible(*cut)))
        return;

    if (cut)
        canvas.pushClip(*cut);
    if (with.filter)
        drawFiltered(canvas, state, *with.filter);
    else
        draw(canvas, state);
    if (cut)
        canvas.popClip();
}

namespace {

double pixelsPerUnit(const Matrix& toPixels) { return std::sqrt(std::abs(toPixels.a * toPixels.d - toPixels.b * toPixels.c)); }

} // namespace

void DisplayObject::drawFiltered(Canvas& canvas, const DrawState& state, Filter& filter) {
    if (const auto* colours = dynamic_cast<const ColourFilter*>(&filter)) {
        canvas.beginColours(*colours);
        draw(canvas, state);
        canvas.endColours();
        return;
    }

    if (!canvas.isVisible(coveredWith(filter, state.toPixels)))
        return;
    canvas.beginFiltered(state.toPixels.boundsOf(ownBounds()));
    draw(canvas, {state.toPixels, 1});
    canvas.endFiltered(filter, pixelsPerUnit(state.toPixels), state.alpha);
}

Rectangle DisplayObject::coveredWith(const Filter& filter, const Matrix& toPixels) const {
    const Rectangle own = toPixels.boundsOf(ownBounds());
    const double padding = filter.padding() * pixelsPerUnit(toPixels);
    return {own.x - padding, own.y - padding, own.width + 2 * padding, own.height + 2 * padding};
}

} // namespace olvara

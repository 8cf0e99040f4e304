#include "platform/display/Container.h"

#include "platform/display/Stage.h"

#include <algorithm>
#include <stdexcept>

namespace olvara {

namespace {

void collect(const Ref<DisplayObject>& object, std::string_view listeningTo, std::vector<Ref<DisplayObject>>& found) {
    if (object->hasListener(listeningTo))
        found.push_back(object);
    if (const auto* container = dynamic_cast<const Container*>(object.get()))
        for (int i = 0; i < container->childCount(); ++i)
            collect(container->childAt(i), listeningTo, found);
}

// The object and all below it that listen to the type.
std::vector<Ref<DisplayObject>> allListening(const Ref<DisplayObject>& object, std::string_view type) {
    std::vector<Ref<DisplayObject>> found;
    collect(object, type, found);
    return found;
}

} // namespace

Container::~Container() {
    for (const auto& child : children)
        child->parentObject = nullptr;
}

void Container::addChildAt(const Ref<DisplayObject>& child, int index) {
    if (!child || disposed())
        return;
    if (const auto* container = dynamic_cast<const Container*>(child.get()); container && container->contains(this))
        throw std::invalid_argument("\"" + child->name + "\" can't be added to itself or to an object below it");

    const Ref<DisplayObject> held = child; // the caller's may be the very place that is emptied here
    const bool isHere = held->parentObject == this;
    if (isHere)
        std::erase(children, held);
    else
        held->removeFromParent();
    children.insert(children.begin() + std::clamp(index, 0, childCount()), held);
    held->parentObject = this;

    if (Stage* const top = isHere ? nullptr : stage()) {
        for (const auto& one : allListening(held, FrameEvent::kType))
            top->tellFramesTo(*one);
        for (const auto& one : allListening(held, "addedToStage"))
            one->dispatch("addedToStage");
    }
}

void Container::removeChild(const Ref<DisplayObject>& child, bool dispose) {
    if (!child || child->parentObject != this)
        return;
    const Ref<DisplayObject> held = child;
    const bool wasOnStage = stage() != nullptr;
    children.erase(children.begin() + indexOf(held.get()));
    held->parentObject = nullptr;

    if (wasOnStage)
        for (const auto& one : allListening(held, "removedFromStage"))
            one->dispatch("removedFromStage");
    if (dispose)
        held->dispose();
}

void Container::removeChildAt(int index, bool dispose) { removeChild(childAt(index), dispose); }

void Container::removeChildren(int from, int to, bool dispose) {
    const int last = to < 0 ? childCount() - 1 : std::min(to, childCount() - 1);
    for (int i = last; i >= std::max(from, 0); --i)
        removeChildAt(i, dispose);
}

Ref<DisplayObject> Container::childAt(int index) const { return index >= 0 && index < childCount() ? children[index] : nullptr; }

Ref<DisplayObject> Container::childNamed(std::string_view name) const {
    const auto found = std::ranges::find(children, name, [](const auto& child) -> std::string_view { return child->name; });
    return found == children.end() ? nullptr : *found;
}

Ref<DisplayObject> Container::findNamed(std::string_view name) const {
    for (const auto& child : children) {
        if (child->name == name)
            return child;
        if (const auto* container = dynamic_cast<const Container*>(child.get()))
            if (auto found = container->findNamed(name))
                return found;
    }
    return nullptr;
}

// Looks from the top, where children come and go most.
int Container::indexOf(const DisplayObject* child) const {
    for (int i = childCount() - 1; i >= 0; --i)
        if (children[i] == child)
            return i;
    return -1;
}

bool Container::contains(const DisplayObject* object) const {
    while (object && object != this)
        object = object->parentObject;
    return object != nullptr;
}

void Container::swapChildren(const DisplayObject* a, const DisplayObject* b) {
    const int first = indexOf(a), second = indexOf(b);
    if (first < 0 || second < 0)
        return;
    std::swap(children[first], children[second]);
}

void Container::sortChildren(const std::function<bool(const DisplayObject&, const DisplayObject&)>& before) {
    std::ranges::stable_sort(children, [&](const auto& a, const auto& b) { return before(*a, *b); });
}

Rectangle Container::ownBounds() const {
    if (children.empty())
        return {pivotX(), pivotY(), 0, 0}; // at its position
    Rectangle all = children.front()->bounds();
    for (const auto& child : children)
        all = all.unitedWith(child->bounds());
    return all;
}

DisplayObject* Container::hitTest(Point point) {
    for (int i = childCount() - 1; i >= 0; --i)
        if (DisplayObject* const hit = children[i]->hitTestInParent(point))
            return hit;
    return nullptr;
}

void Container::draw(Canvas& canvas, const DrawState& state) {
    for (const auto& child : children)
        child->drawIn(canvas, state);
}

void Container::dispose() {
    if (disposed())
        return;
    const Ref<Container> self(this);
    DisplayObject::dispose();
    // The list is let go of first: a pooled child only leaves, and another may be taken over by someone meanwhile.
    const auto all = std::exchange(children, {});
    for (const auto& child : all)
        child->parentObject = nullptr;
    for (const auto& child : all)
        if (!child->parentObject)
            child->dispose();
}

} // namespace olvara

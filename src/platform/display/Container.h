#pragma once

#include "platform/display/DisplayObject.h"

#include <functional>
#include <vector>

namespace olvara {

// An object made of others, drawn in list order. An object hears "addedToStage" and "removedFromStage" when it comes onto
// a stage or leaves it, also as part of an object above it.
class Container : public DisplayObject {
public:
    Container() = default;
    ~Container() override;

    // Moves the child over from its old parent; one already here goes to the top, or to the index. Nothing else about
    // it changes. Bulk calls go through the virtual ones for each child. Nothing is added to a disposed container. An
    // object can't be added to itself or to one below it: std::invalid_argument.
    void addChild(const Ref<DisplayObject>& child) { addChildAt(child, childCount()); }
    virtual void addChildAt(const Ref<DisplayObject>& child, int index);
    virtual void removeChild(const Ref<DisplayObject>& child, bool dispose = false);
    void removeChildAt(int index, bool dispose = false);
    void removeChildren(int from = 0, int to = -1, bool dispose = false); // -1: the last

    int childCount() const { return static_cast<int>(children.size()); }
    Ref<DisplayObject> childAt(int index) const; // nothing beyond the ends
    Ref<DisplayObject> childNamed(std::string_view name) const; // the first of that name among the children
    Ref<DisplayObject> findNamed(std::string_view name) const;  // at any depth
    int indexOf(const DisplayObject* child) const; // -1 for none
    bool contains(const DisplayObject* object) const; // at any depth, itself too
    void swapChildren(const DisplayObject* a, const DisplayObject* b);
    void sortChildren(const std::function<bool(const DisplayObject&, const DisplayObject&)>& before); // stable

    Rectangle ownBounds() const override; // size 0 when empty
    DisplayObject* hitTest(Point point) override; // through the children only
    void draw(Canvas& canvas, const DrawState& state) override;
    void dispose() override;

private:
    std::vector<Ref<DisplayObject>> children;
};

} // namespace olvara

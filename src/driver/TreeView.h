#pragma once

#include "platform/application/Application.h"
#include "platform/display/DisplayObject.h"

#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// Looks at the display trees of an application as a player would: what is shown, what can be touched, where.
class TreeView {
public:
    explicit TreeView(const Application& application) : application(application) {}

    // The tree below an object (the whole of both layers without a name) as nested objects with class, name, bounds on the
    // stage, alpha, text and touchable.
    Value describe(std::string_view name = {}) const;

    // The topmost object of that name that is shown and would get a touch on its middle; nothing for none.
    Ref<DisplayObject> touchableNamed(std::string_view name) const;
    Ref<DisplayObject> pressableNamed(std::string_view name) const; // which isn't a button that is switched off
    Ref<DisplayObject> named(std::string_view name) const;
    std::vector<std::string> buttons() const; // the names of all that can be pressed, the topmost first

    // What is smaller on the screen, in pixels, than eyes and fingertips like: shown texts, and buttons in either direction.
    Value small(double letters, double fingertip) const;

    // The middle of an object, or a point in units of the upper stage, in pixels.
    static Point middleInPixels(const DisplayObject& object);
    Point toPixels(Point stageUnits) const;

private:
    const Application& application;
};

} // namespace olvara

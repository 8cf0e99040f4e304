#pragma once

#include "platform/display/DisplayObject.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace olvara {

// Where the lighted areas ("bubbles"), the text and the arrow of a tutorial stand on the screen. Views register themselves by
// name as anchors, from which places are measured:
//
//     TutorialPlaces::inst().registerOrigin("topBar", this);
//
// A view that is no plain rectangle also says which area of the screen is lighted for it.
//
// A shape is an object {type, x, y, width, height}; the step is that of the panel, a TutorialVO as an object.
class TutorialPlaces : public Counted {
public:
    static TutorialPlaces& inst(); // of the present game

    static constexpr const char* TUTORIAL_BUBBLE_ELLIPSE = "ellipse";
    static constexpr const char* TUTORIAL_BUBBLE_RECT = "rect";
    static constexpr const char* TUTORIAL_BUBBLE_ROUND_RECT = "roundRect";

    using Origin = std::variant<Ref<DisplayObject>, Rectangle>;
    using Lighted = std::function<Rectangle(const Rectangle& asTheStepSays)>; // on the screen
    void registerOrigin(const std::string& name, const Ref<DisplayObject>& view, Lighted lighted = {}) {
        origins[name] = {Weak<DisplayObject>(view), std::move(lighted)};
    }
    void registerOrigin(const std::string& name, const Rectangle& place) { origins[name] = {place, {}}; }
    Origin getOrigin(std::string_view name) const; // no view where there is none, or where it has gone

    // The buttons of the boosters in a level.
    void registerHelperBubble(const std::string& booster, const Ref<DisplayObject>& button);
    Value getHelperBubble(std::string_view booster) const;
    void adaptHelperArrow(Value arrow, std::string_view booster) const;

    // What a step says of its places, as objects. Nothing for a name that the layout data doesn't know.
    Value processBubble(const Value& bubble) const;
    Value processArrow(const Value& arrow) const;
    Value processPanel(const Value& panel) const;

    // Move shapes, or the step's arrow, from the anchor's space to the screen.
    void offsetBubble(const Value& step, const std::vector<Value>& shapes) const;
    void offsetArrow(const Value& step) const;

    Value transformBoardBubble(const Value& shape) const; // from cells or pixels of the board to the screen
    Rectangle getBubblesBoundingBox(const std::vector<Value>& shapes) const;
    Value determineArrowByDirection(const Value& arrow, const Rectangle& box) const; // an arrow beside the box

private:
    struct Anchor;
    Anchor anchorOf(const Value& step) const;

    struct Registered {
        std::variant<Weak<DisplayObject>, Rectangle> place;
        Lighted lighted;
    };
    std::map<std::string, Registered, std::less<>> origins;
    std::map<std::string, Rectangle, std::less<>> helperBubbles;
};

} // namespace olvara

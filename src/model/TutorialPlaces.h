#pragma once

#include "model/vos/TutorialVO.h"
#include "platform/display/DisplayObject.h"

#include <map>
#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace olvara {

// Where the lighted areas, the text and the arrow of a tutorial stand on the screen. Views register themselves by name as
// anchors, from which places are measured. A shape is an object {type, x, y, width, height}.
class TutorialPlaces : public Counted {
public:
    static constexpr const char* TUTORIAL_BUBBLE_ELLIPSE = "ellipse";
    static constexpr const char* TUTORIAL_BUBBLE_RECT = "rect";
    static constexpr const char* TUTORIAL_BUBBLE_ROUND_RECT = "roundRect";

    using Origin = std::variant<std::monostate, Ref<DisplayObject>, Rectangle>;
    void registerOrigin(const std::string& name, const Ref<DisplayObject>& view);
    void registerOrigin(const std::string& name, const Rectangle& place);
    Origin getOrigin(std::string_view name) const; // nothing once the view has gone

    // The buttons of the boosters in a level.
    void registerHelperBubble(const std::string& booster, const Ref<DisplayObject>& button);
    Value getHelperBubble(std::string_view booster) const;
    Value adaptHelperArrow(Value arrow, std::string_view booster) const;

    Value processBubble(const Value& bubble) const; // its shape; nothing for an unknown one
    Value processArrow(const Value& arrow) const;
    Value processPanel(const Value& panel) const;
    void offsetBubble(const Ref<TutorialVO>& step, const std::vector<Value>& shapes) const; // moves them to the anchor
    void offsetArrow(const Ref<TutorialVO>& step) const;
    Value transformBoardBubble(const Value& shape) const; // from cells or pixels of the board to the screen
    Rectangle getBubblesBoundingBox(const std::vector<Value>& shapes) const;
    Value determineArrowByDirection(const Value& arrow, const Rectangle& box) const; // an arrow beside the box

protected:
    // The steps that belong to the hub and its panels have layout entries of their own in full screen.
    virtual bool showsMapScreenStep() const = 0;

private:
    struct Anchor;
    Anchor anchorOf(const TutorialVO& step) const;
    Value layoutObject(std::string_view name) const;

    std::map<std::string, std::variant<Weak<DisplayObject>, Rectangle>, std::less<>> origins;
    std::map<std::string, Rectangle, std::less<>> helperBubbles;
};

} // namespace olvara

#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// One step of a lesson: a text beside lighted areas ("bubbles"), shown when its trigger comes.
class TutorialVO : public GenericVO {
public:
    explicit TutorialVO(const Value& obj = {}) { fromObject(obj); }

    std::string id;
    std::string type; // "simpleClick": any touch ends it; "forcedClick": only what it shows
    std::string text; // its key among the texts, or the text itself
    Value textParams;
    std::string trigger;
    Value triggerValue;

    // Where things stand: names of layout entries, lists of numbers or objects.
    Value panel;
    Value bubbles;      // lighted; touches don't get through
    Value touchBubbles; // lighted and open for touches
    Value bubblesOffset;
    double bubblesScale = 1;
    std::string bubbleOrigin; // the view from which they are measured
    Value stickToOppositeEdge; // measured from right and below: [in landscape, in portrait]
    Value boardBubble;
    bool invisibleBubble = false; // nothing is darkened
    Value animation; // of a swipe
    Value icon;
    Value arrow;
    bool skipButton = false;
    bool viewed = false;
    int closeCounter = 0; // requests to close that it lets pass
    bool flip = false;
    Value boardBubbles, touchBoardBubbles; // the same in cells or pixels of the board

    const FieldTable& fields() const override;
};

} // namespace olvara

#include "model/vos/TutorialVO.h"

namespace olvara {

const FieldTable& TutorialVO::fields() const {
    static const FieldTable table{
        field("id", &TutorialVO::id),
        field("type", &TutorialVO::type),
        field("text", &TutorialVO::text),
        field("textParams", &TutorialVO::textParams),
        field("trigger", &TutorialVO::trigger),
        field("triggerValue", &TutorialVO::triggerValue),
        field("panel", &TutorialVO::panel),
        field("bubbles", &TutorialVO::bubbles),
        field("touchBubbles", &TutorialVO::touchBubbles),
        field("bubblesOffset", &TutorialVO::bubblesOffset),
        field("bubblesScale", &TutorialVO::bubblesScale),
        field("bubbleOrigin", &TutorialVO::bubbleOrigin),
        field("stickToOppositeEdge", &TutorialVO::stickToOppositeEdge),
        field("boardBubble", &TutorialVO::boardBubble),
        field("invisibleBubble", &TutorialVO::invisibleBubble),
        field("animation", &TutorialVO::animation),
        field("icon", &TutorialVO::icon),
        field("arrow", &TutorialVO::arrow),
        field("skipButton", &TutorialVO::skipButton),
        field("viewed", &TutorialVO::viewed),
        field("closeCounter", &TutorialVO::closeCounter),
        field("flip", &TutorialVO::flip),
        field("boardBubbles", &TutorialVO::boardBubbles),
        field("touchBoardBubbles", &TutorialVO::touchBoardBubbles),
    };
    return table;
}

} // namespace olvara

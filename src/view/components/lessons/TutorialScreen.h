#pragma once

#include "platform/display/Image.h"
#include "platform/display/RenderTexture.h"

#include <vector>

namespace olvara {

// The dark layer of a lesson, with lighted holes ("bubbles"). It takes all touches but those inside the holes that are open for them.
// A bubble is an object {type, x, y, width, height, rectRadius}.
class TutorialScreen : public Image {
public:
    static constexpr double DEFAULT_RECT_RADIUS = 8;

    TutorialScreen(Point size, double darkness, std::vector<Value> lighted);

    std::vector<Value> bubbles; // open for touches
    bool isInBubble(Point point) const;

    DisplayObject* hitTest(Point point) override;

private:
    void paint();

    const Point size;
    const double darkness;
    const std::vector<Value> lighted;
    const Ref<RenderTexture> page;
};

} // namespace olvara

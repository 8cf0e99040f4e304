#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/scene3d/Model.h"

#include <vector>

namespace olvara {

// The water behind the plants and decorations. Fish that swim there are seen through and between them.
class DeepWater : public DisplayObject {
public:
    DeepWater() { setTouchable(false); }

    // In place of those before, from the rearmost on.
    void showFish(std::vector<Ref<Model>> models) { fish = std::move(models); }

    Rectangle ownBounds() const override { return {}; }
    void draw(Canvas& canvas, const DrawState& state) override;

private:
    std::vector<Ref<Model>> fish;
};

} // namespace olvara

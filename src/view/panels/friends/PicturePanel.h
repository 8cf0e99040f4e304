#pragma once

#include "platform/display/SliceImage.h"
#include "platform/graphics/Picture.h"
#include "view/panels/AfterLevelPanel.h"

namespace olvara {

// Shows a photo of the player's underwater scene and posts it. It grows out of the camera's button on the hub.
//
// initObj: {bitmapData: the Picture}
class PicturePanel : public AfterLevelPanel {
public:
    inline static Point startPos; // that button's middle, on the stage

    void init() override;

protected:
    void createChildren() override;

private:
    void createPhoto(const class ViewParts& parts, const Ref<SliceImage>& frame) const;
    void post();

    Ref<Picture> photo; // smaller than what was taken
};

} // namespace olvara

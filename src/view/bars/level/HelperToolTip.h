#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"
#include "platform/display/TextField.h"

#include <string>

namespace olvara {

class HelperVO;

// Says what a booster beside the board does, or at which level it unlocks.
class HelperToolTip : public Container {
public:
    HelperToolTip();

    // The tip of its pointer comes beneath the place, in the parent's coordinates. It must stand in one.
    void update(const std::string& helper, Point place);

private:
    static std::string describe(const HelperVO& helper);

    Ref<Image> support, pointer;
    Ref<TextField> txtTitle, txtBody;
};

} // namespace olvara

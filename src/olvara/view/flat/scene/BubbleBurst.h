#pragma once

#include "platform/display/Container.h"
#include "platform/display/FrameClip.h"

#include <vector>

namespace olvara {

// Ten bubbles that rise from a tap on the water. Another tap lets them rise again from there.
class BubbleBurst : public Container {
public:
    static constexpr double TIME = 1200; // milliseconds until all have gone

    BubbleBurst();

    void rise(Container& water, Point place); // nothing while the scene isn't seen

private:
    void rise(const Ref<FrameClip>& bubble, int number);

    std::vector<Ref<FrameClip>> bubbles; // made for the first tap
};

} // namespace olvara

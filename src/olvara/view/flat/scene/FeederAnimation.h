#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"

namespace olvara {

// The can that tips over the water and lets food fall out.
class FeederAnimation : public Container {
public:
    FeederAnimation();

    void dropFood(Point place);

private:
    void createChildren(); // when it is first needed: its picture belongs to the hub

    Ref<Image> can;
};

} // namespace olvara

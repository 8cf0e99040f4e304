#pragma once

#include "model/vos/HelperVO.h"
#include "platform/display/Container.h"

namespace olvara {

// Something that can be given to friends. Only lives have a way to choose who gets them.
class GiftItem : public Container {
public:
    explicit GiftItem(const HelperVO& helper);
};

} // namespace olvara

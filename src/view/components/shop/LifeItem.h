#pragma once

#include "model/vos/ProductVO.h"
#include "platform/display/Container.h"

namespace olvara {

// What the lives panel sells: a full set.
class LifeItem : public Container {
public:
    explicit LifeItem(const ProductVO& product);
};

} // namespace olvara

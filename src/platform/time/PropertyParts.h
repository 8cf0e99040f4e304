#pragma once

#include "platform/time/Property.h"

#include <vector>

namespace olvara {

// A property that stands for two others, as the scale does for those across and down. Tweens move the two, so that a later
// tween can take one of them away.
struct PropertyParts {
    Property whole, first, second;
};

// Those that are known: whoever has such a property enters it when the program starts.
inline std::vector<PropertyParts>& propertyParts() {
    static std::vector<PropertyParts> all;
    return all;
}

} // namespace olvara

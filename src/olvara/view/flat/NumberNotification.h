#pragma once

#include "platform/display/Container.h"

namespace olvara {

// The small round badge that marks something new: how much there is of it, or "!" where that doesn't count.
class NumberNotification : public Container {
public:
    explicit NumberNotification(int number = 0);
};

} // namespace olvara

#pragma once

#include "model/vos/LevelResultVO.h"
#include "platform/display/Container.h"
#include "platform/display/Image.h"

namespace olvara {

// The strip that says what a finished level wanted; a stamp tells whether it was reached.
class EndGoals : public Container {
public:
    explicit EndGoals(const LevelResultVO& result);

private:
    void stamp(const Ref<Image>& status, bool isDone);
};

} // namespace olvara

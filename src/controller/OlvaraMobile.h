#pragma once

#include "controller/GameBase.h"

namespace olvara {

// The game on a phone, or on a desktop that plays one.
class OlvaraMobile : public GameBase {
public:
    void init() override;
    void onResize() override;
};

} // namespace olvara

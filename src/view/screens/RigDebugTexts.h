#pragma once

#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace olvara {

// Three texts on the level screen that tell those who tune the difficulty aid what it sees and does: how often colours come, how the
// attempt goes, and why the aid is in its mode. Only where the game data asks for them.
class RigDebugTexts : public Container {
public:
    RigDebugTexts();

    void startLevel();

private:
    void showRates();
    void showProgress();

    Ref<TextField> rates, progress, mode;
};

} // namespace olvara

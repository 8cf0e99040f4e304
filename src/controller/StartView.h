#pragma once

namespace olvara {

// The start screen, as the loading chain drives it.
class StartView {
public:
    virtual ~StartView() = default;
    virtual void updateProgress(double ratio) = 0; // 1: everything is loaded
    virtual void showButtons() = 0;                // the ways to log in and play
    virtual void moveToMap() = 0;                  // the player needs no choice: on to the hub, or to the first level
};

} // namespace olvara

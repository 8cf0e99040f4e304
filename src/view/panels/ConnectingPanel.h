#pragma once

#include "core/ui/Button.h"
#include "core/ui/Panel.h"
#include "platform/display/TextField.h"

namespace olvara {

// Covers the game while the player logs in to the social network, and says so when that fails.
class ConnectingPanel : public Panel {
public:
    ConnectingPanel();

    void close(std::function<void()> onClose = {}) override; // at once, without the usual movement

protected:
    void createChildren() override;

private:
    void onUserLoaded() { close(); }
    void onLoginFailed();

    Ref<TextField> txtTitle, txtBody;
    Ref<Button> okButton, closeButton; // after a failure
};

} // namespace olvara

#pragma once

#include "core/ui/Button.h"
#include "platform/display/Image.h"
#include "platform/display/TextField.h"

namespace olvara {

// The hub's way into the extra rounds, for players who have won every level. It shows which round is next and, where the set ends at a
// certain time, how long that is.
class EglButtonBar : public Container {
public:
    EglButtonBar();

    void updateButton();
    const Ref<Button>& button() const { return eglButton; }

private:
    void showTimeLeft();
    void showArrow();
    void onTap();
    bool isReachable() const;

    Ref<Button> eglButton;
    Ref<TextField> txtTimer;
    Ref<Image> arrow;
    bool isResting = false; // after a tap
};

} // namespace olvara

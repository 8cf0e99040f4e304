#pragma once

#include "core/ui/Button.h"
#include "core/ui/ToolTip.h"
#include "platform/display/Container.h"

namespace olvara {

// The upper edge of a level on a phone, with the moves. It has two pages side by side, goals and boosters; lessons turn them too.
class TopBar : public Container {
public:
    static constexpr double PHONE_SCALE = 1.2; // tablets have it as it is

    TopBar();

private:
    Ref<Button> createPageButton(const char* texture, const char* toolTipText, void (TopBar::*turn)());
    void showToolTip(const Button& button, const char* text);
    void showBoosters();
    void showTasks();
    void slideTo(double place);
    void lock() { locked = true; }
    void unlock() { locked = false; }

    Ref<Button> btnBoosters, btnTasks;
    Ref<ToolTip> toolTip;
    bool locked = false;
};

} // namespace olvara

#include "view/bars/StatusBar.h"

namespace olvara {

void StatusBar::setEnabled(bool isEnabled) {
    enabled = isEnabled;
    setAlpha(enabled ? 1 : 0.5);
}

Hold StatusBar::withhold(int amount) {
    withheld += amount;
    refresh();
    return Hold([self = Weak(this), amount] {
        const auto bar = self.lock();
        if (!bar || bar->disposed())
            return;
        bar->withheld -= amount;
        bar->refresh();
    });
}

} // namespace olvara

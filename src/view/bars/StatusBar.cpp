#include "view/bars/StatusBar.h"

namespace olvara {

void StatusBar::setEnabled(bool isEnabled) {
    enabled = isEnabled;
    setAlpha(enabled ? 1 : 0.5);
}

} // namespace olvara

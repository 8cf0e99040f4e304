#include "controller/Handheld.h"

#include "controller/Context.h"

namespace olvara {

bool isHandheld() { return Context::isMobile() || Context::pageParameters()["handheld"].textView() == "true"; }

} // namespace olvara

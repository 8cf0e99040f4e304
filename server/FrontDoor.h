#pragma once

#include "server/Office.h"
#include "server/Web.h"

namespace olvara::server {

// Takes every request for a call to where it is answered.
Reply answerCall(Office& office, const Request& request);

} // namespace olvara::server

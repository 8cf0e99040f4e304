#pragma once

#include "platform/value/Value.h"

#include <string>

namespace olvara {

// What requests to several servers have in common.

std::string platformCode(); // "ios", "android", "aws"
Value socialToken();        // of the social network; absent for who isn't logged in there

} // namespace olvara

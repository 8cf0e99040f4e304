#pragma once

#include "platform/value/Value.h"

namespace olvara {

// Where the game sends statistics, logs and questions about other games. On a phone the game's server says so in its first answer, on
// the web the hosting page does in its parameters; each has its own names for them. What is left out is empty from now on.
void takeEndpointsOfAnswer(const Value& answer);
void takeEndpointsOfPage(const Value& parameters);

} // namespace olvara

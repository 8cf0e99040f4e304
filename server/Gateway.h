#pragma once

#include "server/Office.h"
#include "server/Web.h"

namespace olvara::server {

// The address for remote calls: reads a packet, checks who sends it, does its messages one after the other and packs
// their answers.
Reply answerPacket(Office& office, const std::string& packet);

} // namespace olvara::server

#pragma once

#include "server/Desk.h"

namespace olvara::server {

// The longer answers, each built from the record on the desk.
Value initAnswer(const Desk& desk); // where everything is, and who the player is
Value gameAnswer(const Desk& desk); // all that the player owns and has reached
Value livesAnswer(const Desk& desk);
Value itemsAnswer(const Player& player); // scenes and what lies in them

} // namespace olvara::server

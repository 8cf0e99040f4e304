#pragma once

#include "platform/display/DisplayObject.h"

namespace olvara {

// Beneath a button of the hub or behind a chest nobody could take hold of something on the backdrop. It goes towards the middle
// until fingers can touch this part of it, which is in its own coordinates.
void bringIntoReach(DisplayObject& object, const Rectangle& part);

} // namespace olvara

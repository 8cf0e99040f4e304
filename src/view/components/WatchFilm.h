#pragma once

#include "platform/display/DisplayObject.h"

#include <functional>
#include <string>

namespace olvara {

// Shows the film that a button or a badge offers for an award, at one of the places that AdsModel knows. Its panel takes no other
// answer at that moment, and tells the player if no film comes. One that isn't there yet when he goes on to something else is forgotten.
void watchFilm(const DisplayObject& offer, const std::string& place, std::function<void()> onAward);

} // namespace olvara

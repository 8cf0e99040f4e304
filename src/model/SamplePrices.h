#pragma once

#include <string>

namespace olvara {

// What a product would cost in the store of a country where the player's language is spoken: the catalogue's price in dollars, in that
// country's money and spelling. For a computer, whose simulated store has no prices of its own; a phone's store sends them.
std::string samplePriceOf(const std::string& storeId);

} // namespace olvara

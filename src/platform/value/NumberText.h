#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace olvara {

// Numbers as data spells them, the same on every machine and in every locale.
std::string numberText(double number);                       // "5", "0.25", "1e+21", "NaN"
std::optional<double> spelledNumber(std::string_view text); // nothing where the text is no number from end to end

// Cut toward zero and wrapped to 32 bits; 0 for not-a-number and infinity.
int wrappedToWhole(double number);

} // namespace olvara

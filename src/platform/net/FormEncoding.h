#pragma once

#include <string>
#include <string_view>

namespace olvara {

// "a%20b" gives "a b". A "%" without two digits behind it stands for itself.
std::string percentDecode(std::string_view encoded);

} // namespace olvara

#pragma once

#include <set>
#include <string>

namespace olvara {

constexpr bool meansMissing(int status) { return status == 404 || status == 410; } // there is nothing at the address

// Files for the local cache of which their server has said in this run that it doesn't have them. Nobody needs to ask again.
struct MissingFiles {
    inline static std::set<std::string> names;
};

} // namespace olvara

#pragma once

#include "platform/value/Value.h"

#include <string>
#include <vector>

namespace olvara {

// What proves a request to a server: a digest of some of its values, put end to end. An absent one counts as "null".
std::string hashOf(const std::vector<Value>& values);

// An identifier that is never given again, on no device and in no run. It looks like a hash.
std::string uniqueHash();

} // namespace olvara

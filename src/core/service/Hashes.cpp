#include "core/service/Hashes.h"

#include "platform/files/Digest.h"

#include <random>

namespace olvara {

std::string hashOf(const std::vector<Value>& values) {
    std::string joined;
    for (const Value& value : values)
        joined += value.textOr("null");
    return md5(joined);
}

std::string uniqueHash() {
    std::random_device chance; // not the application's: with a fixed seed each run would give the same ones
    return hashOf({chance(), chance(), chance(), chance()});
}

} // namespace olvara

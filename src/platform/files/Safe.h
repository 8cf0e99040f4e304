#pragma once

#include "platform/value/Value.h"

#include <string>
#include <string_view>

namespace olvara {

// Protects short texts at rest (a password, a token) with a key that lies in a file of its own, readable by the user
// alone. The protected form is bytes; a plain text is taken as it is.
class Safe {
public:
    explicit Safe(std::string keyFile); // made when it is missing
    Value protect(std::string_view text) const;
    std::string restore(const Value& stored) const; // empty, with a log line, where it can't be read

private:
    Bytes key;
};

} // namespace olvara

#pragma once

#include <stdexcept>

namespace olvara {

// Data from outside that can't be read; the message says what is wrong and where.
class DecodeError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Lists and objects lie in one another at most this deep, in every format.
constexpr int kDeepestData = 64;

} // namespace olvara

#pragma once

#include <stdexcept>
#include <string>

namespace olvara::server {

// Thrown by a call that can't be done. Nothing of the call is kept, and the caller is told why.
class Refusal : public std::runtime_error {
public:
    explicit Refusal(const std::string& reason, int status = 400) : std::runtime_error(reason), status(status) {}

    const int status; // of the HTTP answer; remoting answers with an object instead
};

} // namespace olvara::server

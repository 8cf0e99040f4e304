#pragma once

#include "platform/value/Value.h"

#include <map>
#include <string>
#include <string_view>

namespace olvara {

// What the stand-ins of the phone services answer. Each service has a list of outcomes, the first being the default.
class Outcomes {
public:
    explicit Outcomes(const Value& settings = {}); // {"billing": "cancelled", ...}; unknown ones are logged and left out

    // Throws std::invalid_argument with the possible names.
    void choose(std::string_view service, std::string_view outcome);
    const std::string& of(std::string_view service) const;
    bool is(std::string_view service, std::string_view outcome) const { return of(service) == outcome; }

private:
    std::map<std::string, std::string, std::less<>> chosen;
};

} // namespace olvara

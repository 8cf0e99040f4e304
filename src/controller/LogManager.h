#pragma once

#include "platform/value/Value.h"

namespace olvara {

// Would collect what happens for an endpoint of its own. None is configured, so it is silent.
class LogManager : public Counted {
public:
    void log(const std::string&, const Value& = {}, bool = false) {}
};

} // namespace olvara

#pragma once

#include "server/Desk.h"
#include "server/Kind.h"

namespace olvara::server {

// A call over the remoting gateway whose answer the game waits for.
struct DirectCall {
    std::string_view name;
    Kinds arguments;
    Value (*answer)(Desk& desk, const Value& arguments);
};

const DirectCall* findDirectCall(std::string_view name); // nullptr where there is none

} // namespace olvara::server

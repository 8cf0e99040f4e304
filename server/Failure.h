#pragma once

#include "server/Web.h"

namespace olvara::server {

// The ways in which the switch "fail" makes calls fail. The work is done only for a dropped one.
constexpr const char* kError = "error"; // the answer {status: "error"}
constexpr const char* kFault = "fault"; // remoting's own kind of failure
constexpr const char* kStatus500 = "500";
constexpr const char* kGarbage = "garbage"; // an answer that can't be read
constexpr const char* kDropped = "drop";    // no answer at all

constexpr const char* kWanted = "the settings want this call to fail";

// Spoils the whole reply where the failure asks for that.
inline void spoil(Reply& reply, const std::string& failure) {
    if (failure == kStatus500) {
        reply.status = 500;
        reply.body = kWanted;
    } else if (failure == kGarbage) {
        reply.body = "\xff{[ not an answer";
    } else if (failure == kDropped) {
        reply.isBrokenOff = true;
    }
}

} // namespace olvara::server

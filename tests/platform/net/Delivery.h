#pragma once

#include "platform/net/Http.h"

#include <chrono>
#include <functional>
#include <thread>

namespace olvara {

// Delivers answers until something has happened, for a minute at least.
inline bool deliverUntil(Http& http, const std::function<bool()>& happened) {
    for (int i = 0; i < 60000 && !happened(); ++i) {
        http.deliver();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return happened();
}

inline bool deliverAll(Http& http) {
    return deliverUntil(http, [&] { return http.travelling() == 0; });
}

} // namespace olvara

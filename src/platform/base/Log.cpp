#include "platform/base/Log.h"

#include <cstdio>
#include <utility>

namespace olvara {

namespace {
std::function<void(std::string_view)> receiver;
}

void logLine(std::string_view text) {
    if (receiver) {
        receiver(text);
        return;
    }
    std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
}

void sendLogTo(std::function<void(std::string_view)> newReceiver) { receiver = std::move(newReceiver); }

} // namespace olvara

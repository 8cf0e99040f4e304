#include "server/ServerLog.h"

#include <algorithm>
#include <cstdio>
#include <string>

namespace olvara::server {

namespace {
constexpr std::size_t kLongestLine = 500;
}

void say(std::string_view text) {
    std::string line(text.substr(0, kLongestLine));
    // Lines can name what came from outside, which must not steer the terminal.
    std::ranges::replace_if(line, [](unsigned char character) { return character < ' '; }, ' ');
    std::fprintf(stderr, "server: %s\n", line.c_str());
}

} // namespace olvara::server

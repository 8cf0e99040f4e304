#pragma once

#include <string>
#include <string_view>

namespace olvara {

std::string md5(std::string_view text); // lower-case hexadecimal
std::string hmacSha256(std::string_view key, std::string_view text); // lower-case hexadecimal

} // namespace olvara

#pragma once

#include "platform/value/DecodeError.h"
#include "platform/value/Value.h"

#include <map>
#include <span>
#include <string>

namespace olvara {

Bytes deflate(std::span<const std::uint8_t> data); // zlib form
Bytes inflate(std::span<const std::uint8_t> data, std::size_t most = 256u << 20); // throws DecodeError

// The files of a zip archive by name, in memory only: names never become paths. Throws DecodeError.
std::map<std::string, Bytes> unzip(std::span<const std::uint8_t> archive, std::size_t most = 256u << 20);

} // namespace olvara

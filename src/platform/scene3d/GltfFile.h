#pragma once

#include "platform/value/Value.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// A binary glTF file opened for reading: its description and the numbers that this points to. Every place is checked
// against the file's length; what doesn't fit throws DecodeError.
class GltfFile {
public:
    explicit GltfFile(std::span<const std::uint8_t> file);

    const Value& operator[](std::string_view part) const { return description[part]; }

    // The numbers of an accessor, one after another; normalised ones from 0 to 1. None for an absent accessor.
    std::vector<float> numbers(const Value& accessor, int perElement) const;
    std::span<const std::uint8_t> bytes(const Value& bufferView) const;

private:
    Value description;
    std::span<const std::uint8_t> binary;
};

} // namespace olvara

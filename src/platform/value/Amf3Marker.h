#pragma once

#include <cstdint>

namespace olvara {

// The byte before each value in AMF3.
enum class Amf3Marker : std::uint8_t {
    undefined = 0x00,
    null = 0x01,
    no = 0x02,
    yes = 0x03,
    whole = 0x04,
    real = 0x05,
    text = 0x06,
    list = 0x09,
    object = 0x0a,
    bytes = 0x0c,
};

// An object's first number when its fields are not known beforehand: in line, with own traits, dynamic, none sealed.
constexpr std::uint32_t kDynamicObject = 0b1011;
constexpr std::uint32_t kObjectWithKnownTraits = 0b01; // above it the number of the traits

} // namespace olvara

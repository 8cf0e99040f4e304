#pragma once

#include "platform/base/Counted.h"
#include "platform/value/Value.h"

#include <cstdint>
#include <span>
#include <string_view>

namespace olvara {

// Pixels in memory: red, green, blue, alpha in 8 bits each, colours multiplied by alpha, rows from the top.
class Picture : public Counted {
public:
    Picture(int width, int height) : width(width), height(height), pixels(static_cast<std::size_t>(width) * height * 4) {}

    const int width;
    const int height;
    Bytes pixels;
};

// Reads a PNG or JPEG file, on any thread. Throws DecodeError.
Ref<Picture> decodePicture(std::span<const std::uint8_t> file);

// A smoothed copy of half the size, rounded down. At least one pixel remains.
Ref<Picture> halfSize(const Picture& picture);

Bytes encodePng(const Picture& picture);
Bytes encodeJpeg(const Picture& picture, int quality); // clear parts turn black

} // namespace olvara

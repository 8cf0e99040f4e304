#pragma once

#include "platform/graphics/PictureFile.h"

#include <lz4.h>

#include <string_view>

namespace olvara {

// A file of pictures in one colour each, packed as the content pack has them.
class PackedPictures {
public:
    // The copy for screens that show fewer pixels may have a colour of its own.
    PackedPicture add(int width, int height, std::uint32_t rgb, std::uint32_t reducedRgb) {
        PackedPicture picture{.at = file.size(), .width = width, .height = height};
        picture.reducedLength = append(PackedPicture::reduced(width), PackedPicture::reduced(height), reducedRgb);
        picture.length = append(width, height, rgb);
        return picture;
    }
    PackedPicture add(int width, int height, std::uint32_t rgb) { return add(width, height, rgb, rgb); }

    Bytes file = [](std::string_view beginning) { return Bytes(beginning.begin(), beginning.end()); }("OlvaraPictures1\n");

private:
    std::size_t append(int width, int height, std::uint32_t rgb) {
        const std::size_t across = width + 2 * PictureFile::kBorder, down = height + 2 * PictureFile::kBorder;
        Bytes rows(4 * across * down); // the first row has the colour, the others are like it
        for (std::size_t i = 0; i < 4 * across; ++i)
            rows[i] = i % 4 == 3 ? 0xFF : static_cast<std::uint8_t>(rgb >> (16 - 8 * (i % 4)));
        Bytes packed(LZ4_compressBound(static_cast<int>(rows.size())));
        packed.resize(LZ4_compress_default(reinterpret_cast<const char*>(rows.data()), reinterpret_cast<char*>(packed.data()),
                                           static_cast<int>(rows.size()), static_cast<int>(packed.size())));
        file.insert(file.end(), packed.begin(), packed.end());
        return packed.size();
    }
};

} // namespace olvara

#pragma once

#include "platform/clip/ClipTimeline.h"
#include "platform/graphics/PictureFile.h"

#include <cstdint>
#include <span>
#include <vector>

namespace olvara {

// What an animation file says (docs/content.md), read but not yet on the graphics card. Any thread may read one.
struct ClipFile {
    // place: where the file lies. Its pictures are read from there when they are shown; without it they stay in memory.
    static ClipFile read(std::span<const std::uint8_t> zip, const std::filesystem::path& place = {}); // throws DecodeError

    struct Part {
        std::string name{};
        PackedPicture picture{};
        double pixelsPerUnit = 1;
        Point pivot{}; // units
    };

    Ref<PictureFile> pictures{};
    std::vector<Part> parts; // that layers show
    std::vector<ClipTimeline> timelines;
};

} // namespace olvara

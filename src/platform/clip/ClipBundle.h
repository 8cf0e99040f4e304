#pragma once

#include "platform/clip/ClipTimeline.h"
#include "platform/graphics/Surface.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

struct ClipFile;

// The timelines of one animation file with their pictures. See docs/content.md for the format.
class ClipBundle : public Counted {
public:
    // Throws DecodeError. ClipLoader does the same without holding up the main loop.
    static Ref<ClipBundle> decode(Surface& surface, std::string name, std::span<const std::uint8_t> zip);
    ClipBundle(Surface& surface, std::string name, ClipFile file);

    const std::string name;
    // An empty linkage stands for any.
    const ClipTimeline* find(std::string_view timeline, std::string_view linkage = {}) const; // nullptr for none
    bool has(std::string_view timeline, std::string_view linkage = {}) const { return find(timeline, linkage) != nullptr; }

private:
    std::vector<ClipTimeline> all;
};

} // namespace olvara

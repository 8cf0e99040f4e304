#pragma once

#include "platform/graphics/Fonts.h"
#include "platform/graphics/Surface.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// A named stretch of a clip's timeline. Frames count from 1.
struct ClipLabel {
    std::string name;
    int first = 1;
    int last = 1;
};

// The timelines of one animation file with their pictures. See docs/content.md for the format.
class ClipBundle : public Counted {
public:
    // Throws DecodeError.
    static Ref<ClipBundle> decode(Surface& surface, std::string name, std::span<const std::uint8_t> zip);
    ~ClipBundle() override;

    const std::string name;
    bool has(std::string_view timeline, std::string_view linkage = {}) const;
    std::vector<std::string> timelines() const;

    struct Inside;
    const std::unique_ptr<Inside> inside;

private:
    ClipBundle(std::string name, std::unique_ptr<Inside> inside);
};

} // namespace olvara

#pragma once

#include "platform/base/Geometry.h"
#include "platform/display/TextField.h"
#include "platform/graphics/Texture.h"
#include "platform/time/Ease.h"

#include <optional>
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

// Where a layer's pivot stands, and how.
struct ClipPose {
    double x = 0, y = 0;
    double scaleX = 1, scaleY = 1;
    double rotation = 0; // radians, clockwise
    double alpha = 1;
    bool operator==(const ClipPose&) const = default;
};

struct ClipKey {
    double frame = 1;
    ClipPose pose;
    std::optional<Ease> toNext; // none: holds until the next key
};

// One thing on a timeline: a picture, another clip or a text field.
struct ClipLayer {
    std::string name;

    int picture = -1; // of the bundle
    Ref<Texture> texture;
    Point pivot;
    std::string clip; // name of a nested timeline
    std::optional<TextFormat> text;
    std::string words;
    double textWidth = 0, textHeight = 0;

    std::vector<std::pair<int, int>> spans; // first and last frames on which it is there; none: always
    std::vector<ClipKey> keys;              // sorted, at least one

    bool isThereAt(int frame) const;
    ClipPose poseAt(double frame) const;
};

// What a clip plays: layers from back to front, moved by keys.
struct ClipTimeline {
    static constexpr std::string_view kNested = "nested"; // linkage of those that only other timelines use

    std::string name{};
    std::string linkage{};
    Rectangle bounds{};
    int frames = 1;
    std::vector<ClipLabel> labels{};
    std::vector<ClipLayer> layers{};

    const ClipLabel* find(std::string_view label) const; // nullptr for none
};

} // namespace olvara

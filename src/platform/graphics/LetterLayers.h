#pragma once

#include "platform/graphics/Filter.h"

#include <optional>
#include <vector>

namespace olvara {

// A text's letters in one colour: the text itself, or an outline or shadow beneath it.
struct LetterLayer {
    Point shift;     // units
    Outline outline; // what to ask the font for
    std::uint32_t rgb = 0;
    double alpha = 1;
};

// How a text of that colour looks through a filter (or none): its layers from the lowest up to the text itself. Drawing
// them needs no picture of its own for each text. Nothing for filters that letters alone can't show.
std::optional<std::vector<LetterLayer>> letterLayers(const Filter* filter, std::uint32_t rgb);

} // namespace olvara

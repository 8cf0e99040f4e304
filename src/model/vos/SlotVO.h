#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// One cell of a level's board as the level data describes it: a few letters for what lies in it, on it and under it, with
// digits for a colour or a number. Serializer names the letters.
class SlotVO {
public:
    explicit SlotVO(std::string_view code);

    std::string content;

    bool has(std::string_view type) const { return content.find(type) != std::string::npos; }
    bool exists() const { return content != "-"; }
    bool isEmpty() const { return has("O"); } // starts without a piece
};

using LevelLayout = std::vector<std::vector<SlotVO>>; // rows from the top, cells from the left

} // namespace olvara

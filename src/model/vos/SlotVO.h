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
    bool isBossCounted = false; // the one cell of a boss that says how it is

    bool has(std::string_view type) const { return content.find(type) != std::string::npos; }
    bool exists() const { return content != "-"; }
    bool isEmpty() const { return has("O"); } // starts without a piece
    int color() const;                        // 0: none given
    bool isGem() const;                       // is there a piece? Obstacles count too

    bool isJelly() const;
    bool isLadybug() const;
    bool isTortoise() const;
    bool isMole() const;
    bool isPig() const;
    bool isCage() const;
    bool isCageD() const;
    bool isMushroom() const;
    bool isStone() const;
    bool isVirus() const; // generators too
    bool isVirusGenerator() const;
    bool isCollectable() const;
    bool isMinion() const; // generators too
    bool isVDoll() const;

    int phase() const; // of a spitter; 0 where none is given
    int bossImmuneColor() const { return phase(); }

    // What a colour basket wants: so many pieces of each colour. A number that is missing is 0.
    struct ColorCounters {
        std::vector<int> counts;
        std::vector<int> colors;
        bool operator==(const ColorCounters&) const = default;
    };
    ColorCounters colorBasketCounters() const;
    ColorCounters colorBasketSmallCounters() const;

private:
    bool hasAny(std::string_view codes) const { return content.find_first_of(codes) != std::string::npos; }

    bool holdsPiece = false; // boss, baskets and bucket, whatever their letters
};

using LevelLayout = std::vector<std::vector<SlotVO>>; // rows from the top, cells from the left

} // namespace olvara

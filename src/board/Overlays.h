#pragma once

#include <cstdint>
#include <string_view>

namespace olvara::board {

// What lies over a piece and takes the first hit in its place.
enum class Overlay : std::uint8_t { none, locked, doubleLocked, iced, sack, spit, snowball };

struct OverlayRow {
    Overlay overlay;
    std::string_view name; // in the game data and of its pictures
    char code;             // in a level's layout, or 0
    bool holds;            // the piece neither falls nor lets others pass
    bool matches;          // the piece counts in a line all the same
    double matchesLeft;    // to free the piece and then clear it
};

const OverlayRow& rowOf(Overlay overlay);
Overlay overlayNamed(std::string_view name); // none for an unknown one
Overlay overlayInCode(std::string_view code); // the strongest of those written there

} // namespace olvara::board

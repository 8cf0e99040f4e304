#pragma once

namespace olvara::board {

// Pieces of one colour match. 1 to 6 are the plain colours; items match only each other, so each has a colour of its own.
using Colour = int;

constexpr Colour kNoColour = 0; // matches nothing: obstacles, rainbow pearls
constexpr Colour kPlainColours = 6;
constexpr Colour kBlueberryColour = 101;
constexpr Colour kSilverCoinColour = 102;
constexpr Colour kGoldCoinColour = 103;
constexpr Colour kWaterJugColour = 106;
constexpr Colour kRaspberryColour = 107;
constexpr Colour kEggColour = 108;
constexpr Colour kStumpColour = 109;

constexpr bool isStandardColor(Colour colour) { return colour >= 1 && colour <= kPlainColours; }

} // namespace olvara::board

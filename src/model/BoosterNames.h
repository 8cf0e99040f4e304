#pragma once

#include "board/Start.h"
#include "model/HelpersModel.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <string_view>

namespace olvara {

// What the board's rules call a booster, and what the player's stock, the server and the pictures call it.
struct BoosterName {
    board::Booster booster;
    std::string_view name;
};
inline constexpr BoosterName kBoosterNames[] = {
    {board::Booster::movesBonus, HelpersModel::MOVES_BONUS},
    {board::Booster::stripes, HelpersModel::STRIPES},
    {board::Booster::colorBomb, HelpersModel::COLOR_BOMB},
    {board::Booster::smash, HelpersModel::SMASH},
    {board::Booster::dragon, HelpersModel::DRAGON},
    {board::Booster::submarine, HelpersModel::SUBMARINE},
    {board::Booster::shuffle, HelpersModel::SHUFFLE},
    {board::Booster::extraMoves, HelpersModel::EXTRA_MOVES},
    {board::Booster::wand, HelpersModel::WAND},
    {board::Booster::neutralizeBomb, HelpersModel::NEUTRALIZE_BOMB},
};

inline std::string_view nameOf(board::Booster booster) { return std::ranges::find(kBoosterNames, booster, &BoosterName::booster)->name; }
inline std::optional<board::Booster> boosterNamed(std::string_view name) {
    const auto found = std::ranges::find(kBoosterNames, name, &BoosterName::name);
    return found == std::end(kBoosterNames) ? std::nullopt : std::optional(found->booster);
}

} // namespace olvara

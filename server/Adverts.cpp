#include "server/Adverts.h"

#include <algorithm>

namespace olvara::server {

Value setPlacement(Desk& desk, const Value& arguments) {
    const std::string name = arguments[0].toText();
    const auto& placements = desk.office.settings["placements"].items();
    const auto placement = std::ranges::find_if(placements, [&](const Value& row) { return row["name"].toText() == name; });
    if (placement == placements.end())
        throw Refusal("there is no placement \"" + name + "\"");

    Player& player = *desk.player;
    desk.receive(Reward::ofFilm((*placement)["awards"]));
    if (name == "outOfMoves")
        add(player.boosters["extraMoves"], 1); // the game uses it up at once
    player.advertFrom[name] = desk.now + (*placement)["duration"].toWhole();
    return true;
}

} // namespace olvara::server

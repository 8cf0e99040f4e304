#pragma once

#include "platform/display/Image.h"

#include <string>

namespace olvara {

class ViewParts;

// What a level wants of the player, as the panels before and after it tell it: a line and an icon.
struct LevelGoal {
    std::string text;
    std::string icon;         // a texture
    bool isSmallIcon = false; // drawn with much room around it, so panels show it larger

    static LevelGoal of(int levelNo);

    // At the part "gameMode". A small icon is enlarged and raised a little.
    void showIcon(const ViewParts& parts, double enlargement, double rise) const;
};

// The scene in a panel's picture frame, by what the level is about: "panels/levelWinJelly" for "panels/levelWin".
std::string levelPicture(int levelNo, const std::string& occasion);

} // namespace olvara

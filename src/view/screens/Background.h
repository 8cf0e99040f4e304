#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"

#include <string>

namespace olvara {

class GameEvent;

// The picture behind everything in a level. It shows the place of the scene that the player keeps, and changes with a level's start.
class Background : public Container {
public:
    Background();

    // The number of its picture. Without all of them in the cache every place has the first one.
    static int getBackgroundForLevel(int levelNo);
    static std::string textureFor(int levelNo) { return textureOf(getBackgroundForLevel(levelNo)); }
    static std::string textureOf(int number) { return "back" + std::to_string(number); }

private:
    void onStartGame(GameEvent& event);
    void onResize();

    Ref<Image> picture;
};

} // namespace olvara

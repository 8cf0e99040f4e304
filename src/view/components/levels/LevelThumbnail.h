#pragma once

#include "platform/display/Container.h"

namespace olvara {

// A small picture of a level's board. Pieces are drawn in colours by chance, as the level will have them.
class LevelThumbnail : public Container {
public:
    static constexpr double SIDE = 115; // of the square in which it stands

    explicit LevelThumbnail(int levelNo) { update(levelNo); }
    void update(int levelNo);
};

} // namespace olvara

#pragma once

#include "model/vos/LevelVO.h"
#include "platform/display/Container.h"

#include <string>

namespace olvara {

// A small picture of a level's board. Pieces are drawn in colours by chance, as the level will have them.
class LevelThumbnail : public Container {
public:
    static constexpr double SIDE = 115; // of the square in which it stands

    explicit LevelThumbnail(int levelNo) { update(levelNo); }
    void update(int levelNo);

private:
    void addCell(Container& board, const LevelVO& level, int row, int column) const;
    void addPicture(Container& board, const std::string& name, Point cell, Point size) const;
};

} // namespace olvara

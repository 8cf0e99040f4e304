#pragma once

#include "platform/base/Geometry.h"

#include <optional>
#include <vector>

namespace olvara {

// The room on a page, given out in rows of things of about the same height.
class PageRoom {
public:
    PageRoom(int width, int height) : width(width), height(height) {}

    struct Spot {
        int x = 0, y = 0; // pixels; the upper left corner
    };
    std::optional<Spot> take(int wide, int high); // nothing where it is full

private:
    struct Row {
        int y, height;
        int used; // from the left
    };
    const int width, height;
    std::vector<Row> rows;
};

} // namespace olvara

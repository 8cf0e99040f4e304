#include "platform/graphics/PageRoom.h"

namespace olvara {

std::optional<PageRoom::Spot> PageRoom::take(int wide, int high) {
    Row* best = nullptr;
    for (Row& row : rows)
        if (row.height >= high && row.used + wide <= width && (!best || row.height < best->height))
            best = &row;

    const bool wastesMuch = !best || best->height > high + high / 4;
    const int below = rows.empty() ? 0 : rows.back().y + rows.back().height;
    if (wastesMuch && wide <= width && below + high <= height)
        best = &rows.emplace_back(Row{below, high, 0});
    if (!best)
        return {};
    const Spot spot{best->used, best->y};
    best->used += wide;
    return spot;
}

} // namespace olvara

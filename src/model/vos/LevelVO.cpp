#include "model/vos/LevelVO.h"

#include <algorithm>

namespace olvara {

int LevelVO::countCells(const std::function<bool(const SlotVO& cell)>& counts) const {
    int count = 0;
    for (const std::vector<SlotVO>& row : layout)
        count += static_cast<int>(std::ranges::count_if(row, counts));
    return count;
}

} // namespace olvara

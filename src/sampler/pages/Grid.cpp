#include "core/managers/LayoutManager.h"
#include "core/ui/Group.h"
#include "sampler/Pages.h"

namespace olvara {

void showGrid(Page& page) {
    const auto grid = make<Group>(Group::TILE_LAYOUT, 10);
    grid->setRequestedColumns(6);
    const auto style = LayoutManager::askStyle("", Value::object({{"size", 44}, {"color", 0xFFFFFF}, {"y", -10}}));
    for (int i = 1; i <= 18; ++i) {
        const auto level =
            Button::createButton(Page::texture(i == 13 ? "panels/levelItemCurrent" : "panels/levelItem"), {}, std::to_string(i), style);
        level->name = "Sampler.level" + std::to_string(i);
        level->setEnabled(i <= 13);
        grid->addChild(level);
    }
    page.put(grid, 190, 110);
}

} // namespace olvara

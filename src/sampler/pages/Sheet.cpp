#include "core/ui/TouchSheet.h"
#include "sampler/Pages.h"

namespace olvara {

void showSheet(Page& page) {
    const auto map = make<Container>();
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 2; ++column) {
            const auto part = make<Image>(Page::texture("back1"));
            part->setPosition(column * part->width(), row * part->height());
            map->addChild(part);
        }
    const auto style = Value::object({{"size", 44}, {"color", 0xFFFFFF}, {"y", -10}});
    for (int i = 0; i < 60; ++i) {
        const auto level = Button::createButton(Page::texture("panels/levelItem"), {}, std::to_string(i + 1), style);
        level->setPosition(100 + i % 8 * 250, 100 + i / 8 * 260);
        map->addChild(level);
    }
    const auto sheet = page.put(make<TouchSheet>(map, Rectangle{0, 0, 1100, 580}, 30, 1, true, false), 133, 90);
    sheet->name = "Sampler.sheet";
}

} // namespace olvara

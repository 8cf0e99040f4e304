#include "core/Runtime.h"
#include "core/ui/Group.h"
#include "platform/display/ScrollContainer.h"
#include "platform/display/TextInput.h"
#include "sampler/Pages.h"

namespace olvara {

void showLists(Page& page) {
    page.note("drag it, throw it", 100, 90, 500);
    const auto list = page.put(make<ScrollContainer>(570, 480), 100, 130);
    list->name = "Sampler.list";
    const auto rows = make<Group>(Group::VERTICAL_LAYOUT, 8);
    for (int i = 1; i <= 40; ++i) {
        const auto row = make<Container>();
        row->addChild(make<Image>(Page::texture("panels/messageItem")));
        const auto face = make<Image>(Page::texture("olvara/emojis/emoji" + std::to_string(1 + i % 23)));
        face->setPosition(14, 10);
        row->addChild(face);
        rows->addChild(row);
    }
    list->addItem(rows);
    list->measure();

    page.note("write here", 780, 90, 500);
    page.picture("panels/searchBox", 780, 130);
    const TextFormat format{.font = TextStyle::GAME_FONT, .size = 24, .rgb = 0x5B3212, .horizontal = Align::left};
    const auto input = page.put(make<TextInput>(Runtime::application().fonts(), 330, 40, format, "your name", 16), 836, 136);
    input->name = "Sampler.input";
}

} // namespace olvara

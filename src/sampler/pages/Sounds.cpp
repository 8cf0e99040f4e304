#include "sampler/Pages.h"

namespace olvara {

void showSounds(Page& page) {
    int place = 0;
    for (const std::string id : {"swap", "buttonSound", "openPanel", "bubblesTap", "bossHit", "boosterSelect", "bonusWin", "bottleOpen"}) {
        const auto play = [sounds = page.tools.sounds, id] { sounds->playSound(id); };
        page.button(id, 100 + place % 4 * 300, 140 + place / 4 * 120, play)->sound.clear();
        ++place;
    }
    page.button("Mute", 100, 440, [sounds = page.tools.sounds] { sounds->toggleSound(); });
}

} // namespace olvara

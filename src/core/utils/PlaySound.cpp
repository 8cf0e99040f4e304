#include "core/utils/PlaySound.h"

#include "core/managers/SoundsManager.h"

namespace olvara {

void playSound(const Weak<SoundsManager>& manager, const std::string& sound, double volume) {
    if (SoundsManager* const player = manager.get(); player && !sound.empty())
        player->playSound(sound, volume);
}

} // namespace olvara

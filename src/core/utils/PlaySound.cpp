#include "core/utils/PlaySound.h"

#if __has_include("core/managers/SoundsManager.h")
#include "core/managers/SoundsManager.h"
#endif

namespace olvara {

#if __has_include("core/managers/SoundsManager.h")
void playSound(const Weak<SoundsManager>& manager, const std::string& sound, double volume) {
    if (SoundsManager* const player = manager.get(); player && !sound.empty())
        player->playSound(sound, volume);
}
#else
void playSound(const Weak<SoundsManager>&, const std::string&, double) {}
#endif

} // namespace olvara

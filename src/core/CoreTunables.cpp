#include "core/CoreTunables.h"

#include "core/Tunables.h"
#include "core/managers/LayoutManager.h"
#include "core/managers/SoundsMap.h"
#include "core/managers/StorageManager.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/LogUtil.h"

namespace olvara {

void registerCoreTunables() {
    Tunables::add("AlignUtil.ROUND_COORDINATES", AlignUtil::ROUND_COORDINATES);
    Tunables::add("LayoutManager.DEFAULT_LAYOUT_SIZE", LayoutManager::DEFAULT_LAYOUT_SIZE);
    Tunables::add("LogUtil.ENABLE_CHROME_CONSOLE_LOGGING", LogUtil::ENABLE_CHROME_CONSOLE_LOGGING);
    Tunables::add("SoundsMap.MUSIC_VOLUME", SoundsMap::MUSIC_VOLUME);
    Tunables::add("SoundsMap.SOUNDS_CATALOG", SoundsMap::SOUNDS_CATALOG);
    Tunables::add("StorageManager.UNIDENTIFIED_ACCOUNT", StorageManager::UNIDENTIFIED_ACCOUNT);
}

} // namespace olvara

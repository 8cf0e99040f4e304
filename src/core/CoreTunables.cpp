#include "core/CoreTunables.h"

#include "core/Tunables.h"
#include "core/managers/LayoutManager.h"
#include "core/managers/PopUpManager.h"
#include "core/managers/SoundsMap.h"
#include "core/managers/StorageManager.h"
#include "core/service/ServerQueue.h"
#include "core/ui/Button.h"
#include "core/ui/LinearProgress.h"
#include "core/ui/TouchSheet.h"
#include "core/ui/TweenedTextField.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/LogUtil.h"

namespace olvara {

void registerCoreTunables() {
    Tunables::add("AlignUtil.ROUND_COORDINATES", AlignUtil::ROUND_COORDINATES);
    Tunables::add("Button.DEFAULT_SOUND", Button::DEFAULT_SOUND);
    Tunables::add("Button.DEFAULT_STYLE", Button::DEFAULT_STYLE);
    Tunables::add("Button.MAX_DRAG_DIST", Button::MAX_DRAG_DIST);
    Tunables::add("LayoutManager.DEFAULT_LAYOUT_SIZE", LayoutManager::DEFAULT_LAYOUT_SIZE);
    Tunables::add("LinearProgress.TWEEN_DURATION", LinearProgress::TWEEN_DURATION);
    Tunables::add("LogUtil.ENABLE_CHROME_CONSOLE_LOGGING", LogUtil::ENABLE_CHROME_CONSOLE_LOGGING);
    Tunables::add("PopUpManager.BACKGROUND_SCREEN_ALPHA", PopUpManager::BACKGROUND_SCREEN_ALPHA);
    Tunables::add("PopUpManager.BACKGROUND_SCREEN_COLOR", PopUpManager::BACKGROUND_SCREEN_COLOR);
    Tunables::add("PopUpManager.PANEL_CLOSE_SOUND", PopUpManager::PANEL_CLOSE_SOUND);
    Tunables::add("PopUpManager.PANEL_OPEN_SOUND", PopUpManager::PANEL_OPEN_SOUND);
    Tunables::add("PopUpManager.SOUND_VOLUME", PopUpManager::SOUND_VOLUME);
    Tunables::add("PopUpManager.TRANSITION_DURATION", PopUpManager::TRANSITION_DURATION);
    Tunables::add("ServerQueue.MAX_RETRY_NO", ServerQueue::MAX_RETRY_NO);
    Tunables::add("ServerQueue.SHOW_CALL_FAILED_ERROR", ServerQueue::SHOW_CALL_FAILED_ERROR);
    Tunables::add("SoundsMap.MUSIC_VOLUME", SoundsMap::MUSIC_VOLUME);
    Tunables::add("SoundsMap.SOUNDS_CATALOG", SoundsMap::SOUNDS_CATALOG);
    Tunables::add("StorageManager.UNIDENTIFIED_ACCOUNT", StorageManager::UNIDENTIFIED_ACCOUNT);
    Tunables::add("ToolTip.DEFAULT_PADDING", ToolTip::DEFAULT_PADDING);
    Tunables::add("ToolTip.DEFAULT_STYLE", ToolTip::DEFAULT_STYLE);
    Tunables::add("TouchSheet.MIN_DRAG_DISTANCE", TouchSheet::MIN_DRAG_DISTANCE);
    Tunables::add("TouchSheet.MIN_THROW_DISTANCE", TouchSheet::MIN_THROW_DISTANCE);
    Tunables::add("TouchSheet.ROUND_COORDINATES", TouchSheet::ROUND_COORDINATES);
    Tunables::add("TouchSheet.THROW_INERTIA_DELAY", TouchSheet::THROW_INERTIA_DELAY);
    Tunables::add("TweenedTextField.FIXED_TWEEN_DURATION", TweenedTextField::FIXED_TWEEN_DURATION);
}

} // namespace olvara

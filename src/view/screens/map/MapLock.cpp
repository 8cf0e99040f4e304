#include "view/screens/map/MapLock.h"

#include "controller/Context.h"
#include "core/managers/LayoutManager.h"
#include "core/managers/PopUpManager.h"
#include "core/utils/DisplayUtil.h"
#include "events/OpenPanelEvent.h"
#include "view/components/ViewParts.h"

#include <utility>

namespace olvara {

MapLock::MapLock(const Ref<LockVO>& record) : record(record) {
    const ViewParts parts(*this, "MapLock");
    lock = parts.image("lock", "lock");
    txtUnlock = parts.text("txtUnlock", textFor("map_unlock"));
    txtUnlock->setVisible(false);
    setVisible(false);
}

void MapLock::setActive(bool active) {
    if (active == visible())
        return;
    setVisible(active);
    if (active) {
        jiggling = DisplayUtil::jiggle(lock);
        DisplayUtil::addTouchAction(lock, {.onPress = [this] { open(); }});
        Context::popUpManager().assignToolTip([] { return textFor("tooltip_unlock"); }, Ref<DisplayObject>(this));
        return;
    }
    std::exchange(jiggling, nullptr)->kill();
    DisplayUtil::reset(lock);
    LayoutManager::apply(lock, "MapLock.lock");
    DisplayUtil::clearTouchActions(lock);
    Context::popUpManager().clearToolTip(Ref<DisplayObject>(this));
}

void MapLock::setReadyToUnlock(bool ready) { txtUnlock->setVisible(ready); }

void MapLock::open() const {
    if (txtUnlock->visible())
        send<OpenPanelEvent>(OpenPanelEvent::UNLOCK_PANEL, {{"initObj", record}});
}

void MapLock::dispose() {
    setActive(false);
    Container::dispose();
}

} // namespace olvara

#pragma once

#include "core/ui/ClipProxy.h"
#include "model/vos/LockVO.h"
#include "platform/display/Image.h"
#include "platform/time/Timeline.h"

namespace olvara {

// A padlock that closes the way on the map. While it is active it jiggles and says what it is for; a press asks for the panel that
// opens it, once the player has what the lock wants.
class MapLock : public Container {
public:
    explicit MapLock(const Ref<LockVO>& record);

    const LockVO& lockVO() const { return *record; }
    bool active() const { return visible(); }
    void setActive(bool active);
    void setReadyToUnlock(bool ready);

    void dispose() override;

private:
    void open() const;

    const Ref<LockVO> record;
    Ref<Image> lock;
    Ref<TextField> txtUnlock; // seen when it is ready
    Ref<Timeline> jiggling;
};

} // namespace olvara

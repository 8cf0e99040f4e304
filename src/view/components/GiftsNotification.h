#pragma once

#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace olvara {

// The bubble on a button that counts the gifts which the player hasn't accepted yet.
class GiftsNotification : public Container {
public:
    GiftsNotification();

private:
    void update();

    Ref<TextField> txtGifts;
};

} // namespace olvara

#pragma once

#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace olvara {

// A button that is there while a sale runs, with the time that is left. It leads to the offer.
class SaleBar : public Container {
public:
    struct Sale {
        const char *layout, *picture, *panel, *tooltip;
        const char *updated, *tick; // what the bus tells of it
        int (*secondsLeft)();
        // On phones:
        bool needsNetwork = false; // to be seen
        bool hasToolTip = false;   // also there
    };
    static const Sale EXCLUSIVE_OFFER; // in the hub and in a level
    static const Sale TREASURE_PACK;   // in the hub

    explicit SaleBar(const Sale& sale);

private:
    void update();
    void showTime();

    const Sale& sale;
    Ref<TextField> txtTimer;
};

} // namespace olvara

#include "view/components/GiftsNotification.h"

#include "controller/Context.h"
#include "events/HelperEvent.h"
#include "model/HelpersModel.h"
#include "view/components/ViewParts.h"

namespace olvara {

GiftsNotification::GiftsNotification() {
    const ViewParts parts(*this, "GiftsNotification");
    parts.image("support", "notificationBubble");
    txtGifts = parts.text("txtGifts", "");
    setTouchable(false);
    update();
    Context::dispatcher().listen(HelperEvent::MESSAGES_CHANGE, this, &GiftsNotification::update);
}

void GiftsNotification::update() {
    const int waiting = Context::helpersModel().gifts().giftsPendingAccept();
    txtGifts->setText(std::to_string(waiting));
    setVisible(waiting > 0);
}

} // namespace olvara

#include "olvara/view/flat/NumberNotification.h"

#include "controller/Context.h"
#include "core/managers/AssetsManager.h"
#include "platform/display/Image.h"
#include "view/components/ViewParts.h"

namespace olvara {

NumberNotification::NumberNotification(int number) {
    setTouchable(false); // a tap is for the button beneath
    addChild(make<Image>(Context::assetsManager().getTexture("notificationBubble")));
    const ViewParts parts(*this, "NumberNotification");
    if (number > 0)
        parts.text("txtNumber", std::to_string(number));
    else
        parts.text("txtZero", "!");
}

} // namespace olvara

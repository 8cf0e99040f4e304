#pragma once

#include "core/events/GenericEvent.h"

#include <limits>

namespace olvara {

// Requests and news about screens.
class ScreenEvent : public GenericEvent {
public:
    static constexpr const char* ON_SHOW = "onShow";
    static constexpr const char* ON_HIDE = "onHide";
    static constexpr const char* CHANGE_SCREEN = "changeScreen";
    static constexpr const char* SCREEN_LOADED = "screenLoaded";
    static constexpr const char* POP_SCREEN = "popScreen";
    static constexpr const char* TAKE_PICTURE = "takePicture";
    static constexpr const char* RESIZE = "resize";
    static constexpr const char* CONTENT_BOUNDS_ADJUSTED = "ScreenEvent::contentBoundsAdjusted";

    explicit ScreenEvent(std::string type, const Value& data = {}, bool bubbles = false) : GenericEvent(std::move(type), bubbles) {
        copyFrom(data);
    }

    Value initObj;
    std::string screenName;
    bool fading = false;
    double delay = std::numeric_limits<double>::quiet_NaN(); // seconds that the old screen stays; not given: hidden at once
    Value screen;                                            // the Screen
    int vBoundsCode = 0;
    int hBoundsCode = 0;

    const FieldTable& fields() const override;
};

} // namespace olvara

#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// News of the adverts that the player can watch for a reward.
class AdsEvent : public GenericEvent {
public:
    static constexpr const char* UPDATE_HELPERS = "adsUpdateHelpers";
    static constexpr const char* PAUSE = "adsPause";
    static constexpr const char* UN_PAUSE = "adsUnPause";
    static constexpr const char* UPDATE_ADS_READY = "adsReady";
    static constexpr const char* UPDATE_CHEST_BUTTON = "adsUpdateChestBtn";

    explicit AdsEvent(std::string type, const Value& = {}, bool bubbles = false) : GenericEvent(std::move(type), bubbles) {}
};

} // namespace olvara

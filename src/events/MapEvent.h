#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// What happens on the map of levels.
class MapEvent : public GenericEvent {
public:
    static constexpr const char* UPDATE_FLATTEN = "updateFlatten";
    static constexpr const char* MAP_LATEST_VISIBLE_LEVEL = "mapLatestVisibleLevel";
    static constexpr const char* MAP_TOP_BOUNDARY = "mapTopBoundary";
    static constexpr const char* BUILD_HOUSE_PREPARE_EVENT = "buildHousePrepareEvent";
    static constexpr const char* BUILD_HOUSE_EVENT = "buildHouseEvent";
    static constexpr const char* BUILD_HOUSE_COMPLETE = "buildHouseCompleteEvent";
    static constexpr const char* CLEAR_PENDING_EVENTS = "MapEvent::clearPendingEvents";
    static constexpr const char* SHOW_ARROW_ON_LEVEL = "MapEvent::showArrowOnLevel";
    static constexpr const char* PAUSE_MAP = "MapEvent::disposeMap";

    explicit MapEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    bool instantFlatten = false;
    Point levelPoint;
    int levelNo = 0;

    const FieldTable& fields() const override;
};

} // namespace olvara

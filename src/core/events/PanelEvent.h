#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// The life of a panel. All but the news of transitions bubble up to the application's bus.
class PanelEvent : public GenericEvent {
public:
    static constexpr const char* ON_CREATE = "onPanelCreate";
    static constexpr const char* ON_CONTENT_READY = "onContentReady";
    static constexpr const char* ON_OPEN_TRANSITION_COMPLETE = "onOpenTransitionComplete"; // time for entrance effects
    static constexpr const char* ON_CLOSE = "onPanelClose"; // it asks to be closed; on the bus it is off the list already
    static constexpr const char* ON_CLOSE_TRANSITION_START = "onCloseTransitionStart";
    static constexpr const char* ON_REMOVE = "onPanelRemove";

    explicit PanelEvent(std::string type, const Value& data = {}, bool bubbles = false) : GenericEvent(std::move(type), bubbles) {
        copyFrom(data);
    }

    Value panel; // the Panel

    const FieldTable& fields() const override;
};

} // namespace olvara

#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// Makes an event of the bus for those who know only its type, as the driver does. Nothing for an unknown type.
Ref<GenericEvent> makeAppEvent(const std::string& type, const Value& data = {});

} // namespace olvara

#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// The game's server could not do what was asked.
class ServiceErrorEvent : public GenericEvent {
public:
    static constexpr const char* SERVICE_CALL_ERROR = "serviceCallError";
    static constexpr const char* SERVICE_CALL_RETRY_FAILURE = "serviceCallRetryFailure"; // queued calls: given up for now

    explicit ServiceErrorEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    Value error; // what the server said, or the code of a failure on the way

    const FieldTable& fields() const override;
};

} // namespace olvara

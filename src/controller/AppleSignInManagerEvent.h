#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// How a sign-in with Apple ended.
class AppleSignInManagerEvent : public GenericEvent {
public:
    static constexpr const char* ON_APPLE_SIGN_IN_SUCCESS = "onAppleSignInSuccess";
    static constexpr const char* ON_APPLE_SIGN_IN_FAIL = "onAppleSignInFail";

    explicit AppleSignInManagerEvent(std::string type, const Value& = {}) : GenericEvent(std::move(type)) {}
};

} // namespace olvara

#include "controller/AppleSignInManager.h"

#include "controller/AppleSignInManagerEvent.h"
#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/StorageManager.h"
#include "platform/base/Log.h"
#include "platform/services/Services.h"

namespace olvara {

AppleSignInManager& AppleSignInManager::instance() {
    if (!Context::has<AppleSignInManager>())
        Context::provide<AppleSignInManager>(make<AppleSignInManager>());
    return Context::get<AppleSignInManager>();
}

AppleSignInManager::AppleSignInManager() : user(Context::storageManager().appleSignIn()["user"].toText()) {}

void AppleSignInManager::loginUserApple() {
    AppleSignInService& service = Runtime::application().services().appleSignIn();
    if (!service.supported())
        return;
    if (isAppleAuthenticated()) {
        onAppleLoggedIn();
        return;
    }
    service.start([this](const Value& newCredential) { onSuccess(newCredential); }, [this](const std::string& error) { onError(error); });
}

void AppleSignInManager::onSuccess(const Value& newCredential) {
    credential = newCredential;
    user = credential["user"].toText();
    Context::storageManager().setAppleSignIn(Value::object({{"user", user}}));
    onAppleLoggedIn();
}

void AppleSignInManager::onAppleLoggedIn() { send<AppleSignInManagerEvent>(AppleSignInManagerEvent::ON_APPLE_SIGN_IN_SUCCESS); }

// The record on the device stays: at the next start the player counts as signed in again.
void AppleSignInManager::onError(const std::string& error) {
    logLine("sign-in with Apple: " + error);
    send<AppleSignInManagerEvent>(AppleSignInManagerEvent::ON_APPLE_SIGN_IN_FAIL);
    credential = {};
    user.clear();
}

} // namespace olvara

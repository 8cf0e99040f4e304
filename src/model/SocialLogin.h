#pragma once

#include "controller/Account.h"

#include <string>

namespace olvara {

// The player's account at the social network. A guest who logs in there takes along what it has: the server merges the two,
// and the whole state is loaded again. When that fails the device remembers the guest as before;
// when it is interrupted, the next start goes on with it.
class SocialLogin : public Login {
public:
    explicit SocialLogin(Account& account) : account(account) {}

    void startFacebookAPI() override;
    bool isFacebookAuthenticated() const override;
    bool isLimited() const override;
    std::string token(const std::string& known) const override;

    void loginUser() override;
    void logoutUser() override;
    void relogin() override;
    void onFBLoggedIn() override { onLoggedIn({}); }
    void requestPublishPermissions(const std::string& permission) override;

private:
    void onLoggedIn(const std::string& profileId); // empty where only the device remembers who it is
    void enter(const std::string& id, const std::string& socialToken);
    void merge();
    void askForMerge();
    void rememberMergingGuest(const Value& id);
    void finishMerge();
    void onMerged(const std::string& answer);
    void finishLogin();
    void onMergeRefused(const Value& problem);
    void onLoginFailed();
    void tellFailure();
    void onLoggedOut();

    Account& account;
    bool wasAsked = false; // by the player, to log in or out
    bool isRelogin = false;
    std::string guestId;   // of the guest that is about to merge
    bool isMerging = false;
    bool isListening = false;
};

} // namespace olvara

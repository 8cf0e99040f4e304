#pragma once

#include "controller/Login.h"
#include "platform/value/Value.h"

#include <string>

namespace olvara {

// Who plays on this device, as the start and the calls to the server know it: the id, the password at the game server, the
// language, the login at the social network. The device remembers them. The model of the player is such an account and adds
// what the player owns; until it has, the rest reads as that of a new player.
class Account : public Counted {
public:
    const std::string& userId() const { return id; } // "unidentified" until one is known
    virtual void setFacebookId(const std::string& userId); // the local state becomes that account's

    const std::string& password() const { return servicesPassword; }
    void setPassword(const std::string& password);

    std::string token() const { return socialLogin->token(socialToken); } // of the social network; empty without a login there
    void setToken(const std::string& token);

    const std::string& locale() const { return language; }
    void setLocale(const std::string& locale); // sends "localeChange"

    void setBuyer(bool isBuyer);
    void setSplits(double percent, int most); // moves that buyers have less, see LevelsModel

    Login& login() const { return *socialLogin; } // at the social network
    void setLogin(const Ref<Login>& login) { socialLogin = login; }
    inline static bool facebookClicked = false; // the player chose it on the start screen, in this run

    // What the player has reached and owns.
    virtual int maxCompletedLevel() const { return 0; }
    virtual int nextLevel() const { return maxCompletedLevel() + 1; }
    virtual int coins() const { return 0; }
    virtual int cash() const { return 0; }
    virtual Value record() const { return {}; } // all of it; nothing while it isn't loaded
    virtual void stopActiveTimer() {}           // the application goes to the background
    virtual void awaitRecord() {}               // the account has become another one, whose record is still to come

private:
    static void keep(const char* key, const Value& value);

    std::string id = "unidentified";
    std::string servicesPassword, socialToken, language;
    Ref<Login> socialLogin = make<Login>();
};

} // namespace olvara

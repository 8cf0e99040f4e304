#pragma once

#include "platform/services/Answers.h"
#include "platform/services/Outcomes.h"
#include "platform/services/Services.h"

#include <filesystem>

namespace olvara {

// A social network with one account, "100000000099" unless the settings name another under "socialAccount". Where it has a file,
// it remembers the login from one run to the next.
class StandInSocial : public SocialService {
public:
    StandInSocial(const Outcomes& outcomes, Answers& answers, const Value& settings, std::filesystem::path memory);

    bool supported() const override { return !outcomes.is("social", "unsupported"); }
    void logIn(std::vector<std::string> permissions, bool limited) override;
    void logOut() override;
    Token accessToken() const override;
    std::string authenticationToken() const override;
    void graphRequest(std::string path, Value fields, std::function<void(const Value&)> onResult,
                      std::function<void(const std::string&)> onError) override;
    void requestDialog(Value dialog, std::function<void(const std::string& id, const std::vector<std::string>& recipients)> onComplete,
                       std::function<void()> onCancel, std::function<void(const std::string&)> onError) override;

private:
    enum class Login { none, full, limited };
    void changeProfile(Login to);
    void remember() const;

    const Outcomes& outcomes;
    Answers& answers;
    const std::filesystem::path memory;
    std::string account, accountName;
    Login login = Login::none;
    int requests = 0;
};

} // namespace olvara

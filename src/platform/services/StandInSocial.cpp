#include "platform/services/StandInSocial.h"

#include "platform/files/Files.h"

#include <fstream>

namespace olvara {

namespace {

constexpr char kFull = 'f', kLimited = 'l'; // in its file
constexpr double kFarFuture = 4102444800000; // the year 2100, in milliseconds since 1970

std::vector<std::string> textsOf(const Value& list) {
    std::vector<std::string> texts;
    for (const Value& item : list.items())
        texts.push_back(item.toText());
    return texts;
}

} // namespace

StandInSocial::StandInSocial(const Outcomes& outcomes, Answers& answers, const Value& settings, std::filesystem::path rememberedIn)
    : outcomes(outcomes), answers(answers), memory(std::move(rememberedIn)),
      account(settings["socialAccount"]["id"].textOr("100000000099")), accountName(settings["socialAccount"]["name"].textOr("Robin")) {
    const auto remembered = readFile(memory);
    if (settings["socialAccount"].has("loggedIn"))
        login = settings["socialAccount"]["loggedIn"].toFlag() ? Login::full : Login::none;
    else if (remembered && !remembered->empty())
        login = remembered->front() == kLimited ? Login::limited : Login::full;
}

void StandInSocial::remember() const {
    std::error_code ignored;
    if (login == Login::none)
        std::filesystem::remove(memory, ignored);
    else
        std::ofstream(memory, std::ios::binary) << (login == Login::limited ? kLimited : kFull);
}

void StandInSocial::logIn(std::vector<std::string>, bool limited) {
    answers.later([this, limited] {
        if (outcomes.is("social", "cancelled")) {
            dispatch("loginCancelled");
            return;
        }
        if (outcomes.is("social", "error")) {
            dispatch("loginError", Value::object({{"error", "the network refused the login"}}));
            return;
        }
        changeProfile(limited || outcomes.is("social", "limited") ? Login::limited : Login::full);
        dispatch("loginSuccess", Value::object({{"id", account}, {"name", accountName}}));
    });
}

void StandInSocial::logOut() {
    answers.later([this] { changeProfile(Login::none); });
}

void StandInSocial::changeProfile(Login to) {
    const bool was = login != Login::none, is = to != Login::none;
    login = to;
    remember();
    dispatch("tokenChange");
    if (was != is)
        dispatch("profileChange", Value::object({{"oldId", was ? account : ""}, {"newId", is ? account : ""}}));
}

SocialService::Token StandInSocial::accessToken() const {
    if (login != Login::full)
        return {};
    return {account, "token-of-" + account, outcomes.is("social", "expired") ? 1.0 : kFarFuture};
}

std::string StandInSocial::authenticationToken() const { return login == Login::limited ? "limited-token-of-" + account : std::string(); }

void StandInSocial::graphRequest(std::string, Value, std::function<void(const Value&)> onResult,
                                 std::function<void(const std::string&)> onError) {
    answers.later([this, onResult = std::move(onResult), onError = std::move(onError)] {
        if (outcomes.is("social", "error"))
            onError("the network refused the request");
        else
            onResult(Value::object({{"success", true}}));
    });
}

void StandInSocial::requestDialog(Value dialog,
                                  std::function<void(const std::string& id, const std::vector<std::string>& recipients)> onComplete,
                                  std::function<void()> onCancel, std::function<void(const std::string&)> onError) {
    answers.later([this, dialog, onComplete = std::move(onComplete), onCancel = std::move(onCancel), onError = std::move(onError)] {
        if (outcomes.is("requestDialog", "cancelled"))
            onCancel();
        else if (outcomes.is("requestDialog", "error"))
            onError("the dialog could not be shown");
        else
            onComplete("request-" + std::to_string(++requests), textsOf(dialog["recipients"]));
    });
}

} // namespace olvara

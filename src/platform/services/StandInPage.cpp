#include "platform/services/StandInPage.h"

#include "platform/base/Log.h"
#include "platform/net/Http.h"
#include "platform/value/Json.h"

#include <chrono>
#include <optional>
#include <thread>

namespace olvara {

namespace {

constexpr const char* kLogin = "0000000000000000000000000000page"; // there is no browser that could keep a secret
constexpr int kLateTurns = 300;

} // namespace

StandInPage::StandInPage(const Outcomes& outcomes, Answers& answers, const Value& settings)
    : outcomes(outcomes), answers(answers), server(settings["pageServer"].toText()), pageAnswers(settings["pageAnswers"]) {
    if (const std::string given = supported() ? ask("pageParameters", {{"language", "en"}}) : ""; !given.empty())
        pageParameters = decodeJson(given);
    for (const auto& [name, text] : settings["pageParameters"].entries())
        pageParameters.set(name, text);
}

Value StandInPage::call(std::string function, std::vector<Value> arguments) {
    const Value list = Value::list(std::move(arguments));
    calls.push_back({function, list});
    if (function == "page_purchase_js")
        sell(list[0]);
    else if (function == "page_request_js")
        showRequest(list[0]);
    else if (function == "isUserFan")
        tell("likeCallback", {isLiked});
    else if (function == "likeMe")
        isLiked = true;
    return pageAnswers[function];
}

// The money is the network's, so the game only hears of the product, or of 0.
void StandInPage::sell(const Value& product) {
    const std::string& outcome = outcomes.of("billing");
    const bool isPaid = outcome == "purchased" || outcome == "late" || outcome == "twice" || outcome == "held";
    const auto now = std::chrono::system_clock::now().time_since_epoch().count(); // no number comes twice, in another run either
    const std::string order = std::to_string(now) + "-" + std::to_string(++orders);
    const auto pay = [&] { return Value(ask("payOnPage", {{"packageId", product.toText()}, {"orderId", order}})).toWhole(); };
    int sold = isPaid ? pay() : 0;
    if (outcome == "twice")
        sold = pay(); // its first answer was lost
    if (outcome != "held")
        tell("paymentsCallback", {sold}, outcome == "late" ? kLateTurns : 0);
}

void StandInPage::showRequest(const Value& dialog) {
    const bool isSent = outcomes.is("requestDialog", "completed");
    tell("requestCallback", {isSent ? Value("request-" + std::to_string(++requests)) : Value(nullptr), dialog["recipients"]});
}

void StandInPage::tell(const char* callback, std::vector<Value> arguments, int turns) {
    answers.later([this, callback, arguments, turns] {
        if (turns > 0)
            tell(callback, arguments, turns - 1);
        else if (const auto known = callbacks.find(callback); known != callbacks.end())
            known->second(Value::list(arguments));
    });
}

// The game stands still until the server has answered, as if the page had been fast. Empty: there is none, or it has refused.
std::string StandInPage::ask(const char* call, std::vector<std::pair<std::string, Value>> fields) const {
    if (server.empty())
        return {};
    fields.emplace_back("login", kLogin);
    std::optional<std::string> answer;
    HttpRequest request;
    request.address = server + "/api/" + call;
    request.post = true;
    request.fields = std::move(fields);
    HttpHandlers handlers;
    handlers.onComplete = [&](const HttpAnswer& came) { answer = came.text(); };
    handlers.onError = [&](const HttpAnswer& came) {
        logLine(std::string("the page's server: ") + call + ": " + came.error);
        answer = "";
    };
    const auto http = makeHttp();
    http->send(request, handlers);
    while (!answer) {
        http->deliver();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return *answer;
}

} // namespace olvara

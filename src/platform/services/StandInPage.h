#pragma once

#include "platform/services/Outcomes.h"
#include "platform/services/Services.h"

#include <map>

namespace olvara {

// The hosting page of the web edition, played from settings: "pageParameters" (name to text) and "pageAnswers"
// (function to value). Calls are recorded.
class StandInPage : public PageService {
public:
    StandInPage(const Outcomes& outcomes, const Value& settings)
        : outcomes(outcomes), pageParameters(settings["pageParameters"]), pageAnswers(settings["pageAnswers"]) {}

    bool supported() const override { return outcomes.is("page", "present"); }
    Value parameter(std::string name) const override { return pageParameters[name]; }
    Value parameters() const override { return pageParameters.isObject() ? pageParameters : Value::object(); }
    Value call(std::string function, std::vector<Value> arguments) override {
        calls.push_back({function, Value::list(std::move(arguments))});
        return pageAnswers[function];
    }
    void registerCallback(std::string name, std::function<void(const Value& arguments)> callback) override {
        callbacks[name] = std::move(callback);
    }
    bool fullscreen() const override { return isFullscreen; }
    void setFullscreen(bool to) override {
        if (std::exchange(isFullscreen, to) != to)
            dispatch("fullscreenChange");
    }

    std::vector<std::pair<std::string, Value>> calls;
    std::map<std::string, std::function<void(const Value&)>> callbacks; // what the page can call

private:
    const Outcomes& outcomes;
    Value pageParameters, pageAnswers;
    bool isFullscreen = false;
};

} // namespace olvara

#include "core/Tunables.h"

#include "platform/base/Log.h"

#include <map>

namespace olvara {

namespace {

using Setters = std::map<std::string, std::function<void(const Value*)>, std::less<>>;

Setters& setters() {
    static Setters all;
    return all;
}

} // namespace

void Tunables::addSetter(std::string name, std::function<void(const Value*)> setter) {
    setters().try_emplace(std::move(name), std::move(setter));
}

bool Tunables::set(std::string_view name, const Value& value) {
    const bool isKnown = setIfKnown(name, value);
    if (!isKnown)
        logLine("there is no value to set named " + std::string(name));
    return isKnown;
}

bool Tunables::setIfKnown(std::string_view name, const Value& value) {
    const auto found = setters().find(name);
    if (found == setters().end())
        return false;
    found->second(&value);
    return true;
}

void Tunables::reset() {
    for (const auto& [name, setter] : setters())
        setter(nullptr);
}

} // namespace olvara

#include "core/utils/LogUtil.h"

#include "core/Runtime.h"
#include "core/service/ScriptCaller.h"
#include "core/utils/DisplayUtil.h"
#include "platform/base/Log.h"
#include "platform/services/Services.h"
#include "platform/value/Json.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr int kDeepestLevel = 50; // answers may contain themselves

std::string textOf(const Value& value) {
    if (value.handle<Callback>())
        return "function";
    return value.isNothing() ? "null" : value.toText();
}

bool isNoise(const std::string& record) {
    return std::ranges::any_of(LogUtil::REMOTE_ERRORS_FILTER.items(), [&record](const Value& text) {
        return !text.textView().empty() && record.find(text.textView()) != std::string::npos;
    });
}

} // namespace

std::string LogUtil::dump(const Value& value, int indent) {
    if (!value.isObject() && !value.isList())
        return textOf(value) + "\n";

    const std::string margin(4 * static_cast<std::size_t>(indent), ' ');
    std::string text = "object {\n";
    const auto add = [&](const std::string& key, const Value& entry) {
        if (key != "dump" && indent < kDeepestLevel)
            text += margin + "    " + key + ": " + dump(entry, indent + 1);
    };
    for (std::size_t i = 0; i < value.items().size(); ++i)
        add(std::to_string(i), value[i]);
    for (const auto& [key, entry] : value.entries())
        add(key, entry);
    return text + margin + "}\n";
}

void LogUtil::log(const std::vector<Value>& values) {
    std::string line;
    for (const Value& value : values)
        line += (&value == &values.front() ? "" : ",") + value.toText();
    if (ENABLE_RUNTIME_CONSOLE_LOGGING)
        logLine(line);
    if (ENABLE_CHROME_CONSOLE_LOGGING)
        Runtime::application().services().page().call("console.log", {line});
}

void LogUtil::logRemotely(const Value& record, const std::string& userId, bool isMobile) {
    const std::string json = encodeJson(record);
    if (REMOTE_LOGGING_ENDPOINT.empty() || isNoise(json))
        return;
    const std::string platform = DisplayUtil::getPlatform(isMobile);
    ScriptCaller::call(REMOTE_LOGGING_ENDPOINT, {}, {}, Value::object({{"log", json}, {"userId", userId}, {"platform", platform}}));
}

} // namespace olvara

#include "controller/OnScreenLogger.h"

#include "core/Runtime.h"
#include "platform/application/NativeStage.h"

namespace olvara {

void OnScreenLogger::log(const std::vector<Value>& values) {
    if (!enabled)
        return;
    Application& application = Runtime::application();
    std::string line = Value(static_cast<std::int64_t>(application.clock().milliseconds())).toText() + ": ";
    for (const Value& value : values)
        line += value.toText() + " ";
    lines.push_back(line);
    if (lines.size() > kMostLines)
        lines.pop_front();

    std::string all;
    for (const std::string& kept : lines)
        all += kept + "\n";
    application.nativeStage().showLog(all);
}

} // namespace olvara

#include "core/service/Answers.h"

#include "platform/base/Log.h"
#include "platform/value/Json.h"

namespace olvara {

Value readAnswer(const std::string& json) {
    try {
        return decodeJson(json);
    } catch (const DecodeError& error) {
        logLine(std::string("an answer that can't be read: ") + error.what());
        return {};
    }
}

} // namespace olvara

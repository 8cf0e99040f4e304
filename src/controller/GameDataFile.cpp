#include "controller/GameDataFile.h"

#include "controller/SetupMap.h"
#include "platform/base/Log.h"
#include "platform/files/Compression.h"
#include "platform/value/Amf3.h"
#include "platform/value/Json.h"

namespace olvara {

Value decodeGameData(const Bytes& file) {
    try {
        const Value data =
            SetupMap::OPTIMIZE_LOADING_TIME ? decodeAmf3(inflate(file)).value : decodeJson(std::string(file.begin(), file.end()));
        if (data.isObject())
            return data;
        logLine("the game data is no object");
    } catch (const DecodeError& error) {
        logLine(std::string("the game data: ") + error.what());
    }
    return {};
}

} // namespace olvara

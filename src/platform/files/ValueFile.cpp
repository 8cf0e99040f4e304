#include "platform/files/ValueFile.h"

#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/value/Amf3.h"

namespace olvara {

Value ValueFile::read() {
    std::error_code ignored;
    if (!std::filesystem::exists(path, ignored))
        return {};
    try {
        const auto data = readFile(path);
        if (!data)
            throw DecodeError("the system refuses it");
        const Amf3Result read = decodeAmf3(*data);
        if (read.length != data->size())
            throw DecodeError("it goes on after its value");
        return read.value;
    } catch (const DecodeError& error) {
        logLine("Cannot read from file: " + std::string(error.what()));
        unreadable = true;
        return {};
    }
}

void ValueFile::write(const Bytes& encoded) {
    if (unreadable) {
        std::filesystem::rename(path, path.string() + ".unreadable");
        unreadable = false;
    }
    writeFile(path, encoded);
}

} // namespace olvara

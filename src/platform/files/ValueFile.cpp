#include "platform/files/ValueFile.h"

#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/value/Amf3.h"

#include <exception>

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

bool ValueFile::write(const Value& value) {
    try {
        const Bytes data = encodeAmf3(value);
        if (unreadable) {
            std::filesystem::rename(path, path.string() + ".unreadable");
            unreadable = false;
        }
        writeFile(path, data);
        return true;
    } catch (const std::exception& error) { // of the file system, or data that has no end
        logLine("Cannot write to file: " + std::string(error.what()));
        return false;
    }
}

} // namespace olvara

#pragma once

#include "platform/value/Value.h"

#include <string>
#include <vector>

namespace olvara {

// What developers read: dumps of data, lines on the consoles, and records of failures for the logging endpoint.
class LogUtil {
public:
    inline static bool ENABLE_RUNTIME_CONSOLE_LOGGING = false;
    inline static bool ENABLE_CHROME_CONSOLE_LOGGING = false; // the hosting page's console
    inline static std::string REMOTE_LOGGING_ENDPOINT;        // empty: nothing is sent
    inline static Value REMOTE_ERRORS_FILTER;                 // a list of texts; a record that contains one is not sent

    static std::string dump(const Value& value, int indent = 0);
    static void log(const std::vector<Value>& values); // on the consoles that are switched on

    // record: an object whose "type" says what happened.
    static void logRemotely(const Value& record, const std::string& userId, bool isMobile);
};

} // namespace olvara

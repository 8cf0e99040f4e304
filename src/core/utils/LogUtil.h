#pragma once

#include "platform/value/Value.h"

#include <functional>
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

    // record: an object whose "type" says what happened. Whoever owns the network gives the way to send.
    static void logRemotely(const Value& record, const std::string& userId, bool isMobile);
    using Sender = std::function<void(const std::string& address, const Value& fields)>;
    static void sendWith(Sender sender) { send = std::move(sender); }

private:
    inline static Sender send;
};

} // namespace olvara

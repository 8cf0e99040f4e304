#pragma once

#include "platform/value/Value.h"

#include <functional>
#include <string>

namespace olvara {

// Plain requests over HTTP.
class ScriptCaller {
public:
    // variables: an object whose entries travel as the fields of a form. One of the two functions is called, later.
    static void call(const std::string& url, std::function<void(const std::string& text)> onComplete = {},
                     std::function<void()> onError = {}, const Value& variables = {}, const std::string& method = "POST");

    // Sends a file and some fields; nobody learns whether they arrived.
    static void callBinary(const std::string& url, const std::string& filename, Bytes bytes, const Value& variables = {});
};

} // namespace olvara

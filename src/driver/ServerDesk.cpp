#include "driver/ServerDesk.h"

#include "platform/value/Json.h"

#include <sstream>
#include <stdexcept>

namespace olvara {

namespace {

// The calls so far, in order; with a text only those that have it in their names.
Value calls(GameServer& server, const std::string& part) {
    Value list = Value::list();
    for (const auto& received : server.received())
        if (received.call.find(part) != std::string::npos)
            list.push(Value::object(
                {{"call", received.call}, {"userId", received.userId}, {"fields", received.fields}, {"answer", received.answer}}));
    return list;
}

} // namespace

Value askServer(GameServer& server, const std::string& command) {
    std::istringstream input(command);
    std::string verb, name, rest;
    input >> verb >> name;
    std::getline(input >> std::ws, rest);

    Value answer = Value::object({{"ok", true}});
    if (verb == "calls") {
        answer.set("calls", calls(server, name));
    } else if (verb == "record") {
        const auto record = server.record(name);
        if (!record)
            throw std::runtime_error("the server knows no player \"" + name + "\"");
        answer.set("record", record->toValue());
    } else if (verb == "set" && !name.empty()) {
        server.set(name, rest.empty() ? Value() : decodeJson(rest));
    } else {
        throw std::runtime_error("use: server calls [TEXT], server record USER, or server set NAME [JSON]");
    }
    return answer;
}

} // namespace olvara

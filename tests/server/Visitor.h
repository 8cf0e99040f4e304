#pragma once

#include "platform/net/AmfPacket.h"
#include "platform/value/Json.h"

#include <httplib.h>

namespace olvara {

// Calls the server as the game does, but with packets written here by hand, so that a fault shared by the game's
// reading and writing would show.
class Visitor {
public:
    explicit Visitor(int port) : port(port) {}

    std::string userId; // whom remote calls are for
    std::string password;

    struct Answer {
        int status = 0; // 0: nothing came
        std::string text;
        Value json() const { return decodeJson(text); }
    };
    using Fields = httplib::Params;
    Answer post(const std::string& path, const Fields& fields) const;
    Answer post(const std::string& path, const std::string& body, const std::string& type) const;
    Answer get(const std::string& path) const;

    // One remote call; the answer is what the game would get, absent where none came.
    Value call(const std::string& target, const Value& arguments = Value::list({nullptr})) const;
    Answer callRaw(const std::string& target, const Value& arguments) const;

    // A batch of queued calls, each with an id of its own unless one is given: {"UserService.addXp", "[5]"}.
    struct Queued {
        std::string name;
        std::string arguments;
        std::string id = {};
    };
    static Value batch(const std::vector<Queued>& calls);
    Value queue(const std::vector<Queued>& calls) const;

private:
    int port;
};

httplib::Client connectionTo(int port); // has patience with a busy machine
AmfPacket decode(const Visitor::Answer& answer);
std::string bytesFromHex(std::string_view digits);
std::string hexFromBytes(std::string_view bytes);

} // namespace olvara

#pragma once

#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace olvara {

// A web server that says exactly what a test lets it say, byte for byte.
class ScriptedServer {
public:
    // Gives the raw answer to a raw request; nothing at all leaves the sender waiting.
    using Script = std::function<std::optional<std::string>(const std::string& request)>;
    explicit ScriptedServer(Script script);
    ~ScriptedServer();

    std::string address(const std::string& path = "/") const;
    std::vector<std::string> requests() const; // raw and whole, in the order in which they came in

private:
    void accept();
    void serve(int connection);

    const Script script;
    int listener = -1;
    int port = 0;
    mutable std::mutex guard; // of what follows
    std::vector<std::string> received;
    std::vector<int> open;
    std::vector<std::thread> connections;
    std::thread thread;
};

// An answer with its length.
std::string answerWith(const std::string& body, const std::string& status = "200 OK");

} // namespace olvara

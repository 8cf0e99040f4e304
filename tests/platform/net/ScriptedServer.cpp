#include "tests/platform/net/ScriptedServer.h"

#include <arpa/inet.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>

namespace olvara {

namespace {

// The request's head and as much body as the head announces; nothing where the sender hangs up before its end.
std::optional<std::string> readRequest(int connection) {
    std::string request;
    char block[4096];
    while (true) {
        const std::size_t headEnd = request.find("\r\n\r\n");
        if (headEnd != std::string::npos) {
            const std::size_t length = request.find("Content-Length: ");
            const std::size_t body = length < headEnd ? std::stoul(request.substr(length + 16)) : 0;
            if (request.size() >= headEnd + 4 + body)
                return request;
        }
        const ssize_t bytes = ::recv(connection, block, sizeof block, 0);
        if (bytes <= 0)
            return std::nullopt;
        request.append(block, static_cast<std::size_t>(bytes));
    }
}

} // namespace

ScriptedServer::ScriptedServer(Script script) : script(std::move(script)), listener(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof place;
    if (::bind(listener, reinterpret_cast<sockaddr*>(&place), length) != 0 || ::listen(listener, 64) != 0 ||
        ::getsockname(listener, reinterpret_cast<sockaddr*>(&place), &length) != 0)
        throw std::runtime_error("no place for a test server");
    port = ntohs(place.sin_port);
    thread = std::thread([this] { accept(); });
}

ScriptedServer::~ScriptedServer() {
    ::shutdown(listener, SHUT_RDWR);
    thread.join();
    {
        const std::lock_guard lock(guard);
        for (const int connection : open)
            ::shutdown(connection, SHUT_RDWR);
    }
    for (std::thread& connection : connections)
        connection.join();
    for (const int connection : open)
        ::close(connection);
    ::close(listener);
}

void ScriptedServer::accept() {
    for (int connection = ::accept(listener, nullptr, nullptr); connection >= 0; connection = ::accept(listener, nullptr, nullptr)) {
        const std::lock_guard lock(guard);
        open.push_back(connection);
        connections.emplace_back([this, connection] { serve(connection); });
    }
}

void ScriptedServer::serve(int connection) {
    const auto request = readRequest(connection);
    if (!request)
        return;
    {
        const std::lock_guard lock(guard);
        received.push_back(*request);
    }
    if (const auto answer = script(*request)) {
        ::send(connection, answer->data(), answer->size(), MSG_NOSIGNAL);
        ::shutdown(connection, SHUT_RDWR);
    }
}

std::string ScriptedServer::address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

std::vector<std::string> ScriptedServer::requests() const {
    const std::lock_guard lock(guard);
    return received;
}

std::string answerWith(const std::string& body, const std::string& status) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

} // namespace olvara

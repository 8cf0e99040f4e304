#pragma once

#include "server/Web.h"

#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>

namespace httplib {
class ContentReader;
class Server;
struct Request;
struct Response;
} // namespace httplib

namespace olvara::server {

// Speaks HTTP on this machine alone: reads requests up to their limits, has them answered and sends the replies.
// Requests come on several threads.
class Listener {
public:
    Listener(int port, std::function<Reply(const Request&)> answer); // port 0: any free one; throws where it is taken
    ~Listener();

    int port() const { return boundPort; }
    void start();

private:
    void receive(const httplib::Request& request, httplib::Response& response, const httplib::ContentReader* body);
    void send(const Reply& reply, httplib::Response& response);

    const std::function<Reply(const Request&)> answer;
    const std::unique_ptr<httplib::Server> http;
    int socket = -1; // on which connections arrive
    int boundPort = 0;
    std::thread thread;

    std::mutex mutex;
    std::condition_variable ended; // wakes the replies that wait
    bool isEnding = false;
};

} // namespace olvara::server

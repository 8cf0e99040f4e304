#pragma once

#include "platform/graphics/Picture.h"

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace olvara {

// Decodes picture files on threads of its own and hands the pictures over in the main loop's turn.
class PictureDecoder {
public:
    ~PictureDecoder();

    using Taker = std::function<void(const Ref<Picture>& picture, const std::string& error)>; // no picture: an error
    void decode(Bytes file, Taker taker);
    bool decoding() const { return notDelivered > 0; }
    void deliver(); // runs the takers of what has been decoded

private:
    struct Job {
        Bytes file;
        Taker taker; // never touched by the threads
        Ref<Picture> picture;
        std::string error;
    };
    void run(const std::stop_token& stop);

    std::size_t notDelivered = 0;
    std::mutex guard; // of both lists
    std::condition_variable_any wake;
    std::deque<std::unique_ptr<Job>> waiting;
    std::vector<std::unique_ptr<Job>> done;
    std::vector<std::jthread> threads;
};

} // namespace olvara

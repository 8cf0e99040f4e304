#include "platform/assets/PictureDecoder.h"

#include "platform/event/Errors.h"

#include <exception>
#include <utility>

namespace olvara {

namespace {
constexpr std::size_t kMostThreads = 3; // each of the first pictures starts one
}

PictureDecoder::~PictureDecoder() {
    for (std::jthread& thread : threads)
        thread.request_stop();
    threads.clear(); // waits for them, before what they use goes
}

void PictureDecoder::decode(Bytes file, Taker taker) {
    if (threads.size() < kMostThreads)
        threads.emplace_back([this](const std::stop_token& stop) { run(stop); });
    ++notDelivered;
    const std::lock_guard lock(guard);
    waiting.push_back(std::make_unique<Job>(Job{std::move(file), std::move(taker), {}, {}}));
    wake.notify_one();
}

void PictureDecoder::deliver() {
    std::vector<std::unique_ptr<Job>> ready;
    {
        const std::lock_guard lock(guard);
        ready.swap(done);
    }
    notDelivered -= ready.size();
    for (const auto& job : ready)
        runGuarded([&] { job->taker(job->picture, job->error); });
}

void PictureDecoder::run(const std::stop_token& stop) {
    std::unique_lock lock(guard);
    while (wake.wait(lock, stop, [this] { return !waiting.empty(); })) {
        auto job = std::move(waiting.front());
        waiting.pop_front();
        lock.unlock();
        try {
            job->picture = decodePicture(std::exchange(job->file, {}));
        } catch (const std::exception& error) {
            job->error = error.what();
        }
        lock.lock();
        done.push_back(std::move(job));
    }
}

} // namespace olvara

#include "platform/clip/ClipLoader.h"

#include "platform/event/Errors.h"

#include <chrono>
#include <exception>
#include <utility>

namespace olvara {

void ClipLoader::load(std::string name, Bytes zip, Taker taker) {
    auto file = std::async(std::launch::async, [zip = std::move(zip)] { return ClipFile::read(zip); });
    files.push_back({std::move(name), std::move(file), std::move(taker)});
}

void ClipLoader::deliver() {
    while (!files.empty() && files.front().file.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
        Reading reading = std::move(files.front());
        files.pop_front();
        runGuarded([&] { handOver(reading); });
    }
}

void ClipLoader::handOver(Reading& reading) {
    Ref<ClipBundle> bundle;
    std::string error;
    try {
        bundle = make<ClipBundle>(surface, reading.name, reading.file.get());
    } catch (const std::exception& failure) {
        error = failure.what();
    }
    reading.taker(bundle, error);
}

} // namespace olvara

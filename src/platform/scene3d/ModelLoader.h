#pragma once

#include "platform/scene3d/ShapeData.h"
#include "platform/value/Value.h"

#include <deque>
#include <functional>
#include <future>
#include <string>

namespace olvara {

// Reads model files beside the main thread and hands the shapes over in a later turn, in the order in which they were asked
// for, so that no frame waits for a fish.
class ModelLoader {
public:
    explicit ModelLoader(Surface& surface) : surface(surface) {}

    // No shape: the file can't be read, as the error says.
    using Taker = std::function<void(const Ref<ModelShape>& shape, const std::string& error)>;
    void load(Bytes file, Taker taker);
    void deliver(bool waits); // one a turn or, where time stands still meanwhile, all of them

private:
    struct Reading {
        std::future<ModelFile> file;
        Taker taker;
    };
    void handOver(Reading& reading);

    Surface& surface;
    std::deque<Reading> files;
};

} // namespace olvara

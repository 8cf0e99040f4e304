#pragma once

#include "platform/clip/ClipBundle.h"
#include "platform/clip/ClipFile.h"

#include <deque>
#include <functional>
#include <future>
#include <string>

namespace olvara {

// Reads animation files beside the main thread and hands the bundles over in a later turn, in the order in which they
// were asked for.
class ClipLoader {
public:
    explicit ClipLoader(Surface& surface) : surface(surface) {}

    // No bundle: the file can't be read, as the error says.
    using Taker = std::function<void(const Ref<ClipBundle>& bundle, const std::string& error)>;
    void load(std::string name, Bytes zip, Taker taker);
    bool loading() const { return !files.empty(); }
    void deliver(); // once a turn

private:
    struct Reading {
        std::string name;
        std::future<ClipFile> file;
        Taker taker;
    };
    void handOver(Reading& reading);

    Surface& surface;
    std::deque<Reading> files;
};

} // namespace olvara

#pragma once

#include "platform/clip/ClipBundle.h"

#include <deque>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>

namespace olvara {

// Reads animation files beside the main thread and hands the bundles over in a later turn, in the order in which they
// were asked for.
class ClipLoader {
public:
    explicit ClipLoader(Surface& surface);
    ~ClipLoader();

    // No bundle: the file can't be read, as the error says. place: where the file lies on this device, if it does; its pictures
    // take no memory then until they are shown.
    using Taker = std::function<void(const Ref<ClipBundle>& bundle, const std::string& error)>;
    void load(std::string name, Bytes zip, Taker taker, std::filesystem::path place = {});
    bool loading() const { return !files.empty(); }
    void deliver(); // once a turn

private:
    struct Reading;
    void handOver(Reading& reading);

    Surface& surface;
    std::deque<std::unique_ptr<Reading>> files;
};

} // namespace olvara

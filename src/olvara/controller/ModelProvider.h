#pragma once

#include "core/service/Retry.h"
#include "platform/scene3d/ModelLoader.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace olvara {

// Knows what each type of fish looks like. The file is read when the first fish of a type comes; the shapes of the last scenes
// stay, so that fish which the player has just seen are there at once. What the network keeps back is asked for again.
class ModelProvider : public Counted {
public:
    ModelProvider();

    using Taker = std::function<void(const Ref<ModelShape>& shape)>; // nothing: it hasn't come, but may yet
    void getModel(const std::string& type, Taker taker);             // never inside the call

private:
    void load(const std::string& type);
    void takeRead();
    void deliver(const std::string& type, const Ref<ModelShape>& shape);
    void fail(const std::string& type, const std::string& why, bool canStillCome);
    void askAgain();

    ModelLoader loader;
    std::map<std::string, Weak<ModelShape>> shapes;
    std::deque<Ref<ModelShape>> recent;
    std::map<std::string, std::vector<Taker>> waiting; // by type
    std::map<std::string, std::vector<Taker>> disappointed;
    const Ref<Retry> retry = make<Retry>([this] { askAgain(); });
};

} // namespace olvara

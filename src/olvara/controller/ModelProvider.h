#pragma once

#include "platform/scene3d/ModelLoader.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace olvara {

// Knows what each type of fish looks like. The file is read when the first fish of a type comes; the shapes of the last scenes
// stay, so that fish which the player has just seen are there at once.
class ModelProvider : public Counted {
public:
    ModelProvider();

    using Taker = std::function<void(const Ref<ModelShape>& shape)>; // nothing: there is no such model
    void getModel(const std::string& type, Taker taker);             // never inside the call

private:
    void load(const std::string& type);
    void takeRead();
    void deliver(const std::string& type, const Ref<ModelShape>& shape);

    ModelLoader loader;
    std::map<std::string, Weak<ModelShape>> shapes;
    std::deque<Ref<ModelShape>> recent;
    std::map<std::string, std::vector<Taker>> waiting; // by type
};

} // namespace olvara

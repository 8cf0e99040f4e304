#include "olvara/controller/ModelProvider.h"

#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/AssetLoader.h"
#include "core/managers/AssetsManager.h"
#include "platform/base/Log.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr std::size_t kMostKept = 30;

} // namespace

ModelProvider::ModelProvider() : loader(Runtime::application().surface()) {
    Runtime::application().nativeStage().listen("enterFrame", this, &ModelProvider::takeRead);
}

// On a manual clock the game's time would run far ahead of the reading.
void ModelProvider::takeRead() { loader.deliver(Runtime::application().manualClock() != nullptr); }

void ModelProvider::getModel(const std::string& type, Taker taker) {
    auto& takers = waiting[type];
    takers.push_back(std::move(taker));
    if (takers.size() > 1)
        return; // the file is on its way
    if (const Ref<ModelShape> known = shapes[type].lock())
        Runtime::application().timers().after(0, this, [this, type, known] { deliver(type, known); });
    else
        load(type);
}

void ModelProvider::load(const std::string& type) {
    const auto fail = [self = Weak(this), type](const std::string& why) {
        logLine("Fish " + type + ": " + why);
        if (self)
            self.get()->deliver(type, nullptr);
    };
    const auto read = [self = Weak(this), type, fail](AssetLoader& file) {
        if (!self)
            return;
        self.get()->loader.load(file.content(), [=](const Ref<ModelShape>& shape, const std::string& error) {
            if (shape && self)
                self.get()->deliver(type, shape);
            else
                fail(error);
        });
    };
    const std::string path = SetupMap::graphicsRoot() + "olvara/" + type + ".glb";
    AssetLoader::load(AssetsManager::completePath(path, AssetsManager::BASE_PATH), read, [fail] { fail("its model can't be loaded"); });
}

void ModelProvider::deliver(const std::string& type, const Ref<ModelShape>& shape) {
    if (shape) {
        shapes[type] = shape;
        std::erase(recent, shape);
        recent.push_back(shape);
        if (recent.size() > kMostKept)
            recent.pop_front();
    }
    for (const Taker& taker : std::exchange(waiting[type], {}))
        taker(shape);
}

} // namespace olvara

#include "olvara/controller/ModelProvider.h"

#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/MissingFiles.h"
#include "platform/application/NativeStage.h"
#include "platform/base/Log.h"
#include "platform/net/Http.h"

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
    const Weak<ModelProvider> self(this);
    HttpHandlers handlers;
    handlers.onComplete = [self, type](const HttpAnswer& answer) {
        if (!self)
            return;
        const bool isFromNetwork = answer.file.empty(); // which may have sent a page of its own
        self.get()->loader.load(answer.body, [=](const Ref<ModelShape>& shape, const std::string& error) {
            if (!self)
                return;
            if (shape)
                self.get()->deliver(type, shape);
            else
                self.get()->fail(type, error, isFromNetwork);
        });
    };
    handlers.onError = [self, type](const HttpAnswer& answer) {
        if (self)
            self.get()->fail(type, answer.error, !meansMissing(answer.status));
    };
    HttpRequest file;
    file.address = AssetsManager::completePath(SetupMap::graphicsRoot() + "olvara/" + type + ".glb", AssetsManager::BASE_PATH);
    Runtime::application().http().send(std::move(file), std::move(handlers));
}

void ModelProvider::fail(const std::string& type, const std::string& why, bool canStillCome) {
    logLine("Fish " + type + ": " + why);
    if (canStillCome) {
        const std::vector<Taker>& takers = waiting[type];
        disappointed[type].insert(disappointed[type].end(), takers.begin(), takers.end());
        retry->later();
    }
    deliver(type, nullptr);
}

void ModelProvider::askAgain() {
    for (const auto& [type, takers] : std::exchange(disappointed, {}))
        for (const Taker& taker : takers)
            getModel(type, taker);
}

void ModelProvider::deliver(const std::string& type, const Ref<ModelShape>& shape) {
    if (shape) {
        shapes[type] = shape;
        std::erase(recent, shape);
        recent.push_back(shape);
        if (recent.size() > kMostKept)
            recent.pop_front();
        if (disappointed.empty())
            retry->stop();
    }
    for (const Taker& taker : std::exchange(waiting[type], {}))
        taker(shape);
}

} // namespace olvara

#include "core/utils/ClipUtils.h"

#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "platform/base/Log.h"

#include <map>

namespace olvara {

namespace {

constexpr const char* kLinkage = "rootTimeline";

// Their pictures lie on a surface; another application has others.
std::map<std::string, Ref<ClipBundle>>& bundles() {
    static std::map<std::string, Ref<ClipBundle>> all;
    static Weak<Surface> surface;
    if (Surface& present = Runtime::application().surface(); surface.get() != &present) {
        all.clear();
        surface = &present;
    }
    return all;
}

} // namespace

void ClipUtils::loadBundle(const std::string& name, std::function<void(const Ref<ClipBundle>&)> taker) {
    const std::string file = AssetsManager::GRAPHICS_ROOT + "clips/" + name + ".zip";
    const auto decode = [name, taker](AssetLoader& loader) {
        const auto take = [name, taker](const Ref<ClipBundle>& bundle, const std::string& error) {
            if (!bundle)
                logLine("Animation bundle " + name + ": " + error);
            taker(bundle);
        };
        Runtime::application().clips().load(name, loader.content(), take);
    };
    AssetLoader::load(AssetsManager::completePath(file, AssetsManager::BASE_PATH), decode,
                      [name, taker] {
                          logLine("Animation bundle " + name + " can't be loaded");
                          taker(nullptr);
                      });
}

void ClipUtils::loadAssets(const std::string& bundleName, std::function<void()> callback) {
    const auto tell = [callback = std::move(callback)] {
        if (callback)
            callback();
    };
    if (bundles().contains(bundleName)) {
        tell();
        return;
    }
    loadBundle(bundleName, [bundleName, tell](const Ref<ClipBundle>& bundle) {
        if (!bundle)
            return;
        bundles()[bundleName] = bundle;
        tell();
    });
}

Ref<ClipBundle> ClipUtils::getBundle(const std::string& bundleName) {
    const auto found = bundles().find(bundleName);
    return found == bundles().end() ? nullptr : found->second;
}

Ref<Clip> ClipUtils::createClipAnimation(const std::string& name, const std::string& bundleName) {
    const auto bundle = getBundle(bundleName.empty() ? name : bundleName);
    return bundle && bundle->has(name, kLinkage) ? make<Clip>(bundle, name, kLinkage, Runtime::application().fonts()) : nullptr;
}

Ref<DisplayObject> ClipUtils::getClipElement(const Ref<Clip>& clip, const std::string& childName) {
    return clip ? clip->childNamed(childName) : nullptr;
}

} // namespace olvara

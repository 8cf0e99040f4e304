#include "olvara/view/flat/HubPictures.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "view/alerts/ServerErrorAlert.h"

namespace olvara {

namespace {

constexpr double kAfterLoading = 33, kAfterDownload = 330; // milliseconds
constexpr int kMostAttempts = 3;                           // for what lies in the package

} // namespace

bool HubPictures::areReady(const Call& whenLoaded) {
    const Atlases own = Context::setupMap().olvaraScreenAtlases();
    if (!Context::assetsManager().hasAtlases(own)) {
        if (packageAttempts++ < kMostAttempts)
            load(own, false, whenLoaded);
        else
            ServerErrorAlert::tellMissingPictures();
        return false;
    }
    return haveRemote(Context::setupMap().olvaraDecorationAtlases(), whenLoaded);
}

bool HubPictures::areReadyFor(int scene, const Call& whenLoaded) {
    return haveRemote(Context::setupMap().getOlvaraDecorationAtlases(scene), whenLoaded);
}

bool HubPictures::haveRemote(const Atlases& atlases, const Call& whenLoaded) {
    AssetsManager& assets = Context::assetsManager();
    const std::string& group = atlases.front().name;
    if (assets.hasAtlases(atlases) || unreachable.contains(group))
        return true;
    if (assets.hasCachedAtlases(atlases)) {
        unreachable.insert(group); // a damaged file isn't read again and again
        load(atlases, true, whenLoaded);
        return false;
    }
    const auto goOn = [self = Weak<HubPictures>(this), whenLoaded](double delay) {
        if (self)
            Runtime::application().timers().after(delay, self.get(), whenLoaded);
    };
    assets.loadAndCacheAtlases(
        atlases, group,
        [goOn](double ratio) {
            if (ratio == 1)
                goOn(kAfterDownload);
        },
        [this, goOn, group, self = Weak<HubPictures>(this)] {
            if (self && unreachable.insert(group).second)
                goOn(kAfterLoading);
        });
    return false;
}

void HubPictures::load(const Atlases& atlases, bool isCached, const Call& whenLoaded) {
    AssetsManager& assets = Context::assetsManager();
    assets.enqueueAtlases(atlases, isCached);
    assets.loadQueue([self = Weak<HubPictures>(this), whenLoaded](double ratio) {
        if (ratio == 1 && self)
            Runtime::application().timers().after(kAfterLoading, self.get(), whenLoaded);
    });
}

} // namespace olvara

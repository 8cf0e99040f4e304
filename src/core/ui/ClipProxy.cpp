#include "core/ui/ClipProxy.h"

#include "core/Runtime.h"
#include "core/utils/ClipUtils.h"

#include <utility>
#include <vector>

namespace olvara {

namespace {

std::vector<ClipProxy::Bundles>& bundleSources() {
    static std::vector<ClipProxy::Bundles> all;
    return all;
}

Ref<ClipBundle> findBundle(const std::string& name) {
    for (const auto& source : bundleSources())
        if (auto bundle = source(name))
            return bundle;
    return nullptr;
}

} // namespace

void ClipProxy::addBundles(Bundles bundles) { bundleSources().push_back(std::move(bundles)); }

ClipProxy::ClipProxy(std::string clip, const std::string& bundleName, std::string linkage)
    : clipName(std::move(clip)), linkage(std::move(linkage)) {
    name = clipName;
    if (!bundleName.empty()) {
        if (const auto bundle = findBundle(bundleName))
            build(bundle);
        else
            stayEmpty();
        return;
    }
    load();
}

void ClipProxy::load() {
    ClipUtils::loadBundle(clipName, [self = Weak(this)](const Ref<ClipBundle>& bundle) {
        const Ref<ClipProxy> proxy = self.lock();
        if (!proxy || proxy->disposed())
            return;
        if (!bundle) {
            proxy->stayEmpty();
            proxy->loadLater();
            return;
        }
        proxy->build(bundle);
        proxy->isLoaded = true;
    });
}

// A page may only be without a network for a moment.
void ClipProxy::loadLater() {
    if (!retry)
        retry = make<Retry>([this] { load(); });
    retry->later();
}

void ClipProxy::build(const Ref<ClipBundle>& bundle) {
    clip = make<Clip>(bundle, clipName, linkage, Runtime::application().fonts(), fps);
    clip->listen("sequenceEnd", this, &ClipProxy::onSequenceEnd);
    addChild(clip);

    if (!playing && currentLabel.empty())
        clip->stop(false);
    else if (!playing)
        clip->goToAndStop(currentLabel);
    else if (currentLabel.empty())
        clip->play(withChildren);
    else
        clip->playSequence(currentLabel);
    if (const auto call = std::exchange(onThere, nullptr))
        call();
}

void ClipProxy::whenThere(std::function<void()> call) {
    if (clip)
        call();
    else
        onThere = [earlier = std::move(onThere), call = std::move(call)] {
            if (earlier)
                earlier();
            call();
        };
}

void ClipProxy::play(bool applyToAllChildren) {
    playing = true;
    withChildren = applyToAllChildren;
    if (clip)
        clip->play(applyToAllChildren);
}

void ClipProxy::stop(bool applyToAllChildren) {
    playing = false;
    withChildren = applyToAllChildren;
    if (clip)
        clip->stop(applyToAllChildren);
}

void ClipProxy::gotoAndStop(std::string label) {
    playing = false;
    currentLabel = std::move(label);
    if (clip)
        clip->goToAndStop(currentLabel);
}

void ClipProxy::gotoAndPlay(std::string label, std::function<void()> onComplete) {
    playLabel(std::move(label), false, std::move(onComplete));
}

void ClipProxy::gotoAndLoop(std::string label) { playLabel(std::move(label), true, {}); }

void ClipProxy::playLabel(std::string label, bool again, std::function<void()> onComplete) {
    playing = true;
    loop = again;
    currentLabel = std::move(label);
    onEnd = std::move(onComplete);
    if (clip)
        clip->playSequence(currentLabel);
    else if (isEmpty)
        endSoon();
}

void ClipProxy::stayEmpty() {
    isEmpty = true;
    endSoon();
}

void ClipProxy::endSoon() {
    Runtime::application().timers().after(0, [self = Weak(this)] {
        if (const Ref<ClipProxy> proxy = self.lock())
            proxy->tellEnd();
    });
}

// In a loop the clip starts over by itself.
void ClipProxy::onSequenceEnd() {
    if (loop)
        return;
    clip->stop(false);
    tellEnd();
}

void ClipProxy::tellEnd() {
    if (const auto call = std::exchange(onEnd, nullptr))
        call();
}

void ClipProxy::dispose() {
    const Ref<ClipProxy> held(this);
    removeFromParent();
    onEnd = nullptr;
    retry = nullptr;
    Container::dispose();
}

} // namespace olvara

#pragma once

#include "core/service/Retry.h"
#include "platform/clip/Clip.h"

#include <functional>
#include <string>
#include <string_view>

namespace olvara {

// Shows a clip of an animation bundle. What it is asked before the clip is there, it does when it comes:
//
//     auto rays = make<ClipProxy>("FishRays");
//     rays->gotoAndPlay("animate", [rays] { rays->dispose(); });
//
// Without the name of a bundle it loads the one that is called like the clip, again and again until it comes. Any other must be loaded
// already; otherwise the proxy stays empty. Until it is asked for something the clip stands on its first frame.
//
// Whoever waits for the end of a label gets it in any case: on the next frame, if there is no clip to play.
class ClipProxy : public Container {
public:
    explicit ClipProxy(std::string name, const std::string& bundleName = {}, std::string linkage = "rootTimeline");

    // Whoever has loaded bundles for many views offers them here; nothing for a name that he doesn't know.
    using Bundles = std::function<Ref<ClipBundle>(std::string_view bundleName)>;
    static void addBundles(Bundles bundles);

    void play(bool applyToAllChildren = false); // with the clips inside it
    void stop(bool applyToAllChildren = false);
    void gotoAndStop(std::string label);
    void gotoAndPlay(std::string label, std::function<void()> onComplete = {}); // once
    void gotoAndLoop(std::string label);

    bool loop = false; // start over at the end
    double fps = Clip::kFramesPerSecond; // for a clip that isn't there yet

    // Runs the call as soon as the clip is there and can be measured; never, if there is none.
    void whenThere(std::function<void()> call);
    const Ref<Clip>& animation() const { return clip; } // nothing until it is there
    bool loaded() const { return isLoaded; }            // with a bundle of its own

    void dispose() override;

private:
    void load();
    void loadLater();
    void build(const Ref<ClipBundle>& bundle);
    void playLabel(std::string label, bool again, std::function<void()> onComplete);
    void stayEmpty();
    void endSoon();
    void onSequenceEnd();
    void tellEnd();

    const std::string clipName, linkage; // the object's own name may change, by a layout key
    Ref<Clip> clip;
    bool isLoaded = false, isEmpty = false;
    Ref<Retry> retry;

    // What it was asked for last.
    bool playing = false, withChildren = false;
    std::string currentLabel;
    std::function<void()> onEnd;
    std::function<void()> onThere;
};

} // namespace olvara

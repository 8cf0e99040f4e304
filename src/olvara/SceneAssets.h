#pragma once

#include "controller/SetupMap.h"
#include "events/SceneId.h"

#include <functional>
#include <string>

namespace olvara {

// Brings the pictures of the scenes: the background, and the atlases with plants and decorations. They come from the asset
// server into the local cache, and from there onto the screen. What can't be had is asked for a few times; then the scene
// does without it.
class SceneAssets : public Counted {
public:
    static std::string backgroundOf(SceneNumber scene); // the name of its texture

    // A newer request for another scene doesn't stop this one, so the caller looks whether the answer is still wanted.
    void load(SceneNumber scene, std::function<void(bool isWhole)> onDone);
    // A file of it that isn't here may come, once the network is back.
    static bool canStillCome(SceneNumber scene);
    // Into the cache only, so that the scene opens at once when the player gets there.
    void fetchAhead(SceneNumber scene);
    static void fetchBackground(SceneNumber scene); // alone
    void releaseBackground(SceneNumber scene);

private:
    struct Request;
    void bring(const Ref<Request>& request);
    void show(const Ref<Request>& request); // what is in the cache
    void tryAgain(const Ref<Request>& request);
    static bool isCached(SceneNumber scene);
    static bool isLoaded(SceneNumber scene);
    // What is in the cache isn't fetched again, unless all of it is: then something must be damaged.
    static void download(SceneNumber scene, const std::string& group, const std::function<void()>& onDone);
};

} // namespace olvara

#pragma once

#include "core/managers/AssetsManager.h"
#include "events/SceneId.h"

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace olvara {

// Brings the pictures that the hub and the scene beneath it are made of. Those of plants and decorations come from the asset server; where
// it can't be reached the hub opens without them, and asks for them again once the network is back.
class HubPictures : public Counted {
public:
    using Call = std::function<void()>;

    // Are they there? If not they are loaded, and the call, if there is one, runs afterwards: it should ask again.
    bool areReady(const Call& whenLoaded);
    bool areReadyFor(SceneNumber scene, const Call& whenLoaded); // its decorations

    void tryAgain() { unreachable.clear(); }

private:
    using Atlases = std::vector<AtlasDescriptor>;
    bool haveRemote(const Atlases& atlases, const Call& whenLoaded);
    void download(const Atlases& atlases);
    void load(const Atlases& atlases, bool isCached);
    void tellWaiting(const std::string& group, double delay);

    // By the name of the first atlas.
    std::map<std::string, std::vector<Call>> waiting;
    std::set<std::string> unreachable;
    int packageAttempts = 0;
};

} // namespace olvara

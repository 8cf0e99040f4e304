#pragma once

#include "core/managers/AssetsManager.h"

#include <functional>
#include <set>
#include <string>

namespace olvara {

// Brings the pictures that the hub and the scene beneath it are made of. Those of plants and decorations come from the asset server; where
// it can't be reached the hub opens without them and asks for them at its next show.
class HubPictures : public Counted {
public:
    using Call = std::function<void()>;

    // Are they there? If not they are loaded, and the call runs afterwards: it should ask again.
    bool areReady(const Call& whenLoaded);
    bool areReadyFor(int scene, const Call& whenLoaded); // its decorations

    void tryAgain() { unreachable.clear(); }

private:
    using Atlases = std::vector<AtlasDescriptor>;
    bool haveRemote(const Atlases& atlases, const Call& whenLoaded);
    void load(const Atlases& atlases, bool isCached, const Call& whenLoaded);

    std::set<std::string> unreachable; // names of atlases
    int packageAttempts = 0;
};

} // namespace olvara

#pragma once

#include "core/managers/AssetsManager.h"
#include "platform/clip/Clip.h"

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// Two effects for clips and views, and the figures with bones. The game has no such figure: whoever asks for one gets
// nothing and shows a clip. Only the atlases for them are listed.
class AnimationsManager : public Counted {
public:
    explicit AnimationsManager(const Ref<AssetsManager>& assets) : assets(assets) {}

    static bool hasArmature(std::string_view) { return false; }
    static Ref<DisplayObject> createArmature(std::string_view, std::string_view) { return nullptr; }
    static void disposeArmature(const Ref<DisplayObject>&) {}

    void addTextureAtlases(const std::vector<AtlasDescriptor>& atlases); // those that are loaded
    void removeTextureAtlases(const std::vector<AtlasDescriptor>& atlases);
    bool hasTextureAtlases(const std::vector<AtlasDescriptor>& atlases) const;

    // Plays the clip from one frame to another, with a swing back before and one too far at the end. Seconds.
    static void playEaseBack(const Ref<Clip>& clip, int startFrame, int endFrame, double duration = 0.5, double delay = 0,
                             std::function<void()> onComplete = {});
    static void showShakeAnimation(const Ref<DisplayObject>& object); // sideways

private:
    const Ref<AssetsManager> assets;
    std::set<std::string> atlasNames;
};

} // namespace olvara

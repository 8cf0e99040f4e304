#pragma once

#include "platform/clip/Clip.h"

#include <functional>
#include <string>
#include <vector>

namespace olvara {

// Animation bundles by name, kept for the whole run, and clips made of them.
class ClipUtils {
public:
    // Runs the callback once the bundle is there, at once for a known one. A file that can't be read is logged, and loaded anew
    // when it is next asked for.
    static void loadAssets(const std::string& bundleName, std::function<void()> callback = {});
    // Runs the call as soon as none of them is on its way any more, whether they have come or failed.
    static void whenSettled(const std::vector<std::string>& bundleNames, std::function<void()> call);
    static Ref<ClipBundle> getBundle(const std::string& bundleName); // nothing while it isn't loaded
    // Nothing where the bundle isn't loaded or has no such clip. Without its name it is called like the clip.
    static Ref<Clip> createClipAnimation(const std::string& name, const std::string& bundleName = {});
    static Ref<DisplayObject> getClipElement(const Ref<Clip>& clip, const std::string& childName);

    // For those who keep their bundles themselves. They get nothing for a file that can't be read.
    static void loadBundle(const std::string& name, std::function<void(const Ref<ClipBundle>&)> taker);
};

} // namespace olvara

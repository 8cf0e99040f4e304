#include "platform/clip/ClipBundle.h"

#include "platform/clip/ClipFile.h"
#include "platform/graphics/SharedPages.h"

#include <algorithm>

namespace olvara {

Ref<ClipBundle> ClipBundle::decode(Surface& surface, std::string name, std::span<const std::uint8_t> zip) {
    return make<ClipBundle>(surface, std::move(name), ClipFile::read(zip));
}

ClipBundle::ClipBundle(Surface& surface, std::string name, ClipFile file) : name(std::move(name)), all(std::move(file.timelines)) {
    std::vector<Ref<Texture>> textures;
    for (const ClipFile::Part& part : file.parts) {
        const auto picture = make<AtlasPicture>(surface, file.pictures, part.picture, part.pixelsPerUnit);
        const Rectangle whole{0, 0, static_cast<double>(picture->width), static_cast<double>(picture->height)};
        textures.push_back(make<Texture>(picture, part.name, whole, part.pixelsPerUnit));
    }

    for (ClipTimeline& timeline : all)
        for (ClipLayer& layer : timeline.layers)
            if (layer.picture >= 0)
                layer.texture = textures[layer.picture];
}

const ClipTimeline* ClipBundle::find(std::string_view timeline, std::string_view linkage) const {
    const auto found = std::ranges::find_if(
        all, [&](const ClipTimeline& one) { return one.name == timeline && (linkage.empty() || one.linkage == linkage); });
    return found == all.end() ? nullptr : &*found;
}

} // namespace olvara

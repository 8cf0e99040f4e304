#include "core/managers/ImagesPool.h"

#include "core/Runtime.h"

#include <algorithm>

namespace olvara {

Ref<PooledImage> ImagesPool::getPooledImage(const std::string& textureName) {
    auto& images = idle[textureName];
    if (images.empty())
        return make<PooledImage>(textureName, *this);
    const Ref<PooledImage> image = images.back();
    images.pop_back();
    Runtime::application().tweens().killOf(*image); // of its last use
    image->setVisible(true);
    image->setAlpha(1);
    image->setScale(1);
    return image;
}

void ImagesPool::poolImage(const Ref<PooledImage>& image) {
    image->removeFromParent();
    auto& images = idle[image->textureName];
    if (std::ranges::find(images, image) == images.end()) // disposed twice
        images.push_back(image);
}

} // namespace olvara

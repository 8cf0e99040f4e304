#include "core/managers/PooledImage.h"

#include "core/Runtime.h"
#include "core/managers/ImagesPool.h"
#include "platform/graphics/TextureStore.h"

namespace olvara {

PooledImage::PooledImage(std::string name, ImagesPool& pool)
    : Image(Runtime::application().textures().find(name)), textureName(std::move(name)), pool(&pool) {}

void PooledImage::dispose() {
    if (const Ref<ImagesPool> home = pool.lock())
        home->poolImage(this);
    else
        forcedDispose();
}

} // namespace olvara

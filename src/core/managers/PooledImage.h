#pragma once

#include "platform/display/Image.h"

#include <string>

namespace olvara {

class ImagesPool;

// An image that goes back to its pool when it is disposed, also together with the container around it.
class PooledImage : public Image {
public:
    PooledImage(std::string textureName, ImagesPool& pool);

    const std::string textureName;

    void dispose() override;
    void forcedDispose() { Image::dispose(); } // for good

private:
    const Weak<ImagesPool> pool;
};

} // namespace olvara

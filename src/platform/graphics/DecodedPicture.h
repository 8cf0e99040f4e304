#pragma once

#include "platform/graphics/Picture.h"

namespace olvara {

// A picture that can be read from its file again. So its pixels leave the memory as soon as the graphics card has them.
class DecodedPicture : public Picture {
public:
    using Picture::Picture;

    void readAgain() { pixels = std::move(decodePicture(file)->pixels); }

    Bytes file;
};

} // namespace olvara

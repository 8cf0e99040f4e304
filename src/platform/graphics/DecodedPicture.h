#pragma once

#include "platform/graphics/Picture.h"

namespace olvara {

// A picture that can be read from its file again. So its pixels leave the memory as soon as the graphics card has them.
class DecodedPicture : public Picture {
public:
    using Picture::Picture;

    void readAgain() { pixels = std::move(decodePicture(file)->pixels); }

    Bytes file;
    bool isReduced = false; // the card gets three quarters of its width and height, which nobody else notices
};

// A smoothed copy of three quarters of the width and height, rounded down.
Ref<Picture> threeQuarters(const Picture& picture);

} // namespace olvara

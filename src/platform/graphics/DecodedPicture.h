#pragma once

#include "platform/graphics/Picture.h"

namespace olvara {

class Surface;
class TexturePage;

// A picture that can be read from its file again. So its pixels leave the memory as soon as the graphics card has them.
class DecodedPicture : public Picture {
public:
    using Picture::Picture;

    void readAgain() { pixels = std::move(decodePicture(file)->pixels); }

    Bytes file;
    Weak<TexturePage> page; // the one that shows it
};

// The page that shows a picture. One that is shown already is neither decoded nor put on the graphics card a second time.
Ref<TexturePage> pageShowing(Surface& surface, const Ref<Picture>& picture);

} // namespace olvara

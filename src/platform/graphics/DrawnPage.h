#pragma once

#include "platform/graphics/Texture.h"

namespace olvara {

struct DrawTarget;

// A page that is drawn into instead of being filled from a file. Clear at first, and again when the card has lost it.
class DrawnPage : public TexturePage {
public:
    DrawnPage(Surface& surface, int width, int height) : TexturePage(surface, width, height) {}
    ~DrawnPage() override;

    unsigned glName() const override;
    void forgetGlName() override;
    DrawTarget target() const;
    void clear();
    Ref<Picture> read() const; // blank without a graphics card

private:
    mutable unsigned framebuffer = 0;
};

} // namespace olvara

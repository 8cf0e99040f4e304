#include "platform/graphics/DrawnPage.h"

#include "platform/graphics/Card.h"
#include "platform/graphics/Surface.h"

namespace olvara {

DrawnPage::~DrawnPage() {
    if (framebuffer != 0)
        surface.get()->card()->removeFramebuffer(framebuffer);
}

unsigned DrawnPage::glName() const {
    if (name == 0 && TexturePage::glName() != 0) {
        Card& card = *surface.get()->card();
        framebuffer = card.makeFramebuffer(name);
        card.clear({framebuffer, width, height}, 0, 0);
    }
    return name;
}

void DrawnPage::forgetGlName() {
    TexturePage::forgetGlName();
    framebuffer = 0;
}

DrawTarget DrawnPage::target() const {
    glName();
    return {framebuffer, width, height};
}

void DrawnPage::clear() {
    if (glName() != 0)
        surface.get()->card()->clear(target(), 0, 0);
}

Ref<Picture> DrawnPage::read() const { return glName() == 0 ? make<Picture>(width, height) : surface.get()->card()->read(target()); }

} // namespace olvara

#pragma once

#include "platform/event/EventDispatcher.h"
#include "platform/graphics/Picture.h"

#include <functional>

namespace olvara {

class Card;
class SharedPages;
class TexturePage;
struct DrawTarget;

// The drawing surface on the graphics card, shared by both 2D layers and the 3D scene. Sends "created" each time the
// card gives it (anew). "None" is a surface without a card: everything runs, nothing is drawn.
class Surface : public EventDispatcher {
public:
    enum class Kind { none, window, offscreen };
    Surface(Kind kind, int width, int height); // throws std::runtime_error where there is no screen or no card
    ~Surface() override;

    int width() const; // pixels
    int height() const;
    void resize(int width, int height);
    bool draws() const; // is there a graphics card?

    // While nobody watches, frames cost no drawing: everything else goes on, and textures that are drawn into are drawn.
    // Whoever captures the next frame then says so before it begins.
    void setWatched(bool watched);
    void wantFrame();
    bool drawsFrames() const; // is there a card, and does somebody look?

    void clear(std::uint32_t rgb);
    void present();
    Ref<Picture> capture(); // the pixels drawn so far; blank without a card
    void drop();            // loses everything on the card and makes it anew, as a phone does in the background

    void add(TexturePage& page); // pages made anew with the surface
    void remove(TexturePage& page);

    // For those who draw.
    Card* card() const; // nothing without a graphics card
    DrawTarget target() const;
    const TexturePage& whitePage() const;
    SharedPages& sharedPages() const; // of the pictures of atlases

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace olvara

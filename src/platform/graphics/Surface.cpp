#include "platform/graphics/Surface.h"

#include "platform/graphics/Card.h"
#include "platform/graphics/DrawnPage.h"
#include "platform/graphics/GlContext.h"
#include "platform/graphics/SharedPages.h"

#include <set>

namespace olvara {

struct Surface::Inside {
    Kind kind;
    int width, height;
    std::unique_ptr<GlContext> context; // neither this nor the card without a graphics card
    std::unique_ptr<Card> card;
    std::set<TexturePage*> pages;
    Ref<TexturePage> white;
    std::unique_ptr<SharedPages> shared;
    Ref<DrawnPage> screen; // what an offscreen surface draws into instead of a window
    bool isWatched = true, isWanted = false;
};

namespace {

Ref<Picture> whitePixel() {
    const Ref<Picture> picture = make<Picture>(1, 1);
    picture->pixels.assign(4, 0xFF);
    return picture;
}

} // namespace

Surface::Surface(Kind kind, int width, int height) : inside(std::make_unique<Inside>(Inside{kind, width, height, {}, {}, {}, {}, {}, {}})) {
    if (kind != Kind::none) {
        inside->context = std::make_unique<GlContext>(kind == Kind::window, width, height);
        inside->card = std::make_unique<Card>(*inside->context);
    }
    if (kind == Kind::window) {
        inside->width = inside->context->width();
        inside->height = inside->context->height();
    }
    inside->white = make<TexturePage>(*this, whitePixel());
    inside->shared = std::make_unique<SharedPages>(*this);
    if (kind == Kind::offscreen)
        inside->screen = make<DrawnPage>(*this, width, height);
}

Surface::~Surface() {
    // Pages take themselves off the list.
    inside->white = nullptr;
    inside->screen = nullptr;
    inside->shared->clear();
    for (TexturePage* page : inside->pages)
        page->forgetGlName();
}

int Surface::width() const { return inside->width; }
int Surface::height() const { return inside->height; }
bool Surface::draws() const { return inside->card != nullptr; }
Card* Surface::card() const { return inside->card.get(); }
const TexturePage& Surface::whitePage() const { return *inside->white; }
SharedPages& Surface::sharedPages() const { return *inside->shared; }

void Surface::resize(int width, int height) {
    if (width == inside->width && height == inside->height)
        return;
    inside->width = width;
    inside->height = height;
    if (inside->kind == Kind::window)
        inside->context->resize(width, height);
    if (inside->kind == Kind::offscreen)
        inside->screen = make<DrawnPage>(*this, width, height);
}

DrawTarget Surface::target() const {
    if (inside->screen)
        return inside->screen->target();
    return {0, inside->width, inside->height, inside->kind == Kind::window};
}

void Surface::setWatched(bool watched) { inside->isWatched = watched; }
void Surface::wantFrame() { inside->isWanted = true; }
bool Surface::drawsFrames() const { return draws() && (inside->isWatched || inside->isWanted); }

void Surface::clear(std::uint32_t rgb) {
    if (drawsFrames())
        inside->card->clear(target(), rgb, 1);
}

void Surface::present() {
    if (inside->kind == Kind::window && drawsFrames())
        inside->context->present();
    inside->isWanted = false;
    inside->shared->endFrame();
}

Ref<Picture> Surface::capture() {
    if (!inside->card)
        return make<Picture>(inside->width, inside->height);
    const Ref<Picture> picture = inside->card->read(target());
    for (std::size_t alpha = 3; alpha < picture->pixels.size(); alpha += 4)
        picture->pixels[alpha] = 0xFF; // nothing shines through a surface
    return picture;
}

void Surface::drop() {
    for (TexturePage* page : inside->pages)
        page->forgetGlName();
    inside->shared->clear();
    if (inside->card) {
        inside->card.reset();
        inside->context->renew();
        inside->card = std::make_unique<Card>(*inside->context);
    }
    dispatch("created");
}

void Surface::add(TexturePage& page) { inside->pages.insert(&page); }
void Surface::remove(TexturePage& page) { inside->pages.erase(&page); }

} // namespace olvara

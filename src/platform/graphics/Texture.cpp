#include "platform/graphics/Texture.h"

#include "platform/graphics/Card.h"
#include "platform/graphics/DecodedPicture.h"
#include "platform/graphics/Surface.h"

namespace olvara {

namespace {

unsigned upload(Card& card, const Ref<Picture>& picture, bool repeats) {
    const auto decoded = as<DecodedPicture>(picture);
    if (decoded && decoded->pixels.empty())
        decoded->readAgain();
    const unsigned name = card.makeTexture(picture->width, picture->height, picture->pixels.data(), repeats);
    if (decoded)
        decoded->pixels = Bytes();
    return name;
}

} // namespace

TexturePage::TexturePage(Surface& surface, Ref<Picture> picture, bool repeats)
    : width(picture->width), height(picture->height), repeats(repeats), surface(&surface), pixels(std::move(picture)) {
    surface.add(*this);
    // At once, so that the memory is free again and the first frame that shows it is as fast as any.
    if (surface.card() && as<DecodedPicture>(pixels))
        name = upload(*surface.card(), pixels, repeats);
}

TexturePage::TexturePage(Surface& surface, int width, int height) : width(width), height(height), repeats(false), surface(&surface) {
    surface.add(*this);
}

TexturePage::~TexturePage() {
    Surface* const owner = surface.get();
    if (!owner)
        return;
    if (name != 0)
        owner->card()->removeTexture(name);
    owner->remove(*this);
}

unsigned TexturePage::glName() const {
    if (name == 0)
        if (Surface* owner = surface.get(); owner && owner->card())
            name = pixels ? upload(*owner->card(), pixels, repeats) : owner->card()->makeTexture(width, height, nullptr, repeats);
    return name;
}

void TexturePage::forgetGlName() { name = 0; }

Texture::Texture(Ref<TexturePage> page, std::string name, Rectangle region, double pixelsPerUnit, Rectangle frame)
    : page(std::move(page)), name(std::move(name)), width((frame.empty() ? region.width : frame.width) / pixelsPerUnit),
      height((frame.empty() ? region.height : frame.height) / pixelsPerUnit), pixelsPerUnit(pixelsPerUnit),
      filled{-frame.x / pixelsPerUnit, -frame.y / pixelsPerUnit, region.width / pixelsPerUnit, region.height / pixelsPerUnit},
      u0(static_cast<float>(region.x / this->page->width)), v0(static_cast<float>(region.y / this->page->height)),
      u1(static_cast<float>(region.right() / this->page->width)), v1(static_cast<float>(region.bottom() / this->page->height)),
      region(region) {}

Ref<TexturePage> pageShowing(Surface& surface, const Ref<Picture>& picture) {
    const auto decoded = as<DecodedPicture>(picture);
    if (decoded && decoded->page)
        return decoded->page.lock();
    const auto page = make<TexturePage>(surface, picture);
    if (decoded)
        decoded->page = page;
    return page;
}

PagePart Texture::onCard() const {
    const PagePart whole = page->onCard();
    const float width = whole.u1 - whole.u0, height = whole.v1 - whole.v0;
    return {whole.page, whole.u0 + u0 * width, whole.v0 + v0 * height, whole.u0 + u1 * width, whole.v0 + v1 * height};
}

Ref<Texture> Texture::part(const Rectangle& part, std::string partName) const {
    const Rectangle shown = part.intersectedWith(filled);
    const Rectangle onPage{region.x + (shown.x - filled.x) * pixelsPerUnit, region.y + (shown.y - filled.y) * pixelsPerUnit,
                           shown.width * pixelsPerUnit, shown.height * pixelsPerUnit};
    const Rectangle whole{(part.x - shown.x) * pixelsPerUnit, (part.y - shown.y) * pixelsPerUnit, part.width * pixelsPerUnit,
                          part.height * pixelsPerUnit};
    return make<Texture>(page, std::move(partName), onPage, pixelsPerUnit, whole);
}

} // namespace olvara

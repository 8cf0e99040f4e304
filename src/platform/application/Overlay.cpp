#include "platform/application/Overlay.h"

#include "platform/graphics/DecodedPicture.h"

namespace olvara {

namespace {

constexpr double kLogSize = 14; // pixels

Rectangle wholeOf(const Surface& surface) { return {0, 0, surface.width() + 0.0, surface.height() + 0.0}; }

Ref<Texture> textureOf(Surface& surface, const Ref<Picture>& picture) {
    const Rectangle whole{0, 0, picture->width + 0.0, picture->height + 0.0};
    return make<Texture>(pageShowing(surface, picture), "", whole);
}

} // namespace

Overlay::Overlay(Surface& surface, const Clock& clock, const Fonts& fonts)
    : surface(surface), fonts(fonts), layer(make<Layer>(surface, clock, wholeOf(surface), surface.width(), surface.height())),
      cover(make<Image>(nullptr)) {
    layer->stage().addChild(cover);
}

void Overlay::draw(const NativeStage& stage) {
    if (!stage.coverPicture() && !shown && stage.shownLog().empty())
        return;
    layer->setViewport(wholeOf(surface));
    layer->stage().setStageSize(surface.width(), surface.height());
    placeCover(stage);
    writeLog(stage.shownLog());
    layer->draw();
}

void Overlay::placeCover(const NativeStage& stage) {
    if (shown != stage.coverPicture()) {
        shown = stage.coverPicture();
        cover->setTexture(shown ? textureOf(surface, shown) : nullptr);
        cover->takeNaturalSize();
    }
    if (!shown)
        return;
    const Rectangle& place = stage.coverPlace();
    cover->setPosition(place.x, place.y);
    cover->setScaleX(place.width / shown->width);
    cover->setScaleY(place.height / shown->height);
}

void Overlay::writeLog(const std::string& lines) {
    if (!log) {
        const TextFormat format{.size = kLogSize, .rgb = 0xFFFFFF, .horizontal = Align::left, .vertical = Align::top};
        log = make<TextField>(fonts, 0, 0, "", format);
        layer->stage().addChild(log);
    }
    log->setSize(surface.width(), surface.height());
    log->setText(lines);
}

} // namespace olvara

#include "platform/application/Overlay.h"

namespace olvara {

namespace {
constexpr double kLogSize = 14; // pixels
} // namespace

Overlay::Overlay(Surface& surface, const Clock& clock, const Fonts& fonts)
    : surface(surface), fonts(fonts),
      layer(make<Layer>(surface, clock, Rectangle{0, 0, static_cast<double>(surface.width()), static_cast<double>(surface.height())},
                        surface.width(), surface.height())),
      cover(make<Image>(nullptr)) {
    layer->stage().addChild(cover);
}

void Overlay::draw(const NativeStage& stage) {
    if (!stage.coverPicture() && stage.shownLog().empty())
        return;

    if (shown != stage.coverPicture()) {
        shown = stage.coverPicture();
        cover->setTexture(shown ? make<Texture>(make<TexturePage>(surface, shown), "cover",
                                                Rectangle{0, 0, static_cast<double>(shown->width), static_cast<double>(shown->height)})
                                : Ref<Texture>());
        cover->takeNaturalSize();
    }
    cover->setVisible(static_cast<bool>(shown));
    if (shown) {
        cover->setPosition(stage.coverPlace().x, stage.coverPlace().y);
        cover->setScaleX(stage.coverPlace().width / shown->width);
        cover->setScaleY(stage.coverPlace().height / shown->height);
    }

    if (!log && !stage.shownLog().empty()) {
        TextFormat format;
        format.size = kLogSize;
        format.rgb = 0xFFFFFF;
        format.horizontal = Align::left;
        format.vertical = Align::top;
        log = make<TextField>(fonts, surface.width(), surface.height(), "", format);
        layer->stage().addChild(log);
    }
    if (log)
        log->setText(stage.shownLog());
    layer->draw();
}

} // namespace olvara

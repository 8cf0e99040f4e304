#include "controller/Surround.h"

#include "controller/Context.h"
#include "controller/GameApp.h"
#include "controller/GameBase.h"
#include "core/Runtime.h"
#include "core/utils/AlignUtil.h"

namespace olvara {

namespace {

constexpr std::uint32_t kClouds = 0xECF8FC; // of the curtain, from afar
constexpr std::uint32_t kDarkness = 0x666666; // what colours are multiplied by
constexpr double kLessonsShade = 0.5, kFades = 0.3; // alpha, seconds

} // namespace

Surround::Surround()
    : layer(Runtime::application().addLayer({}, 1, 1)), clouds(make<Quad>(1, 1, kClouds)), picture(make<Image>(nullptr)),
      shade(make<Quad>(1, 1, 0x000000)) {
    for (const Ref<Quad>& part : {clouds, Ref<Quad>(picture), shade})
        layer->stage().addChild(part);
    picture->setColour(kDarkness);
    shade->setAlpha(0);
    layer->start();
    shown = this;
}

Surround::~Surround() {
    shown = nullptr;
    Runtime::application().removeLayer(layer.get());
}

Rectangle Surround::screen() {
    if (!shown)
        return AlignUtil::stageRect();
    const Layer& stage = *RenderLayersManager::topLayer;
    const Rectangle& seen = stage.viewport();
    const double scale = stage.contentScale();
    return {-seen.x / scale, -seen.y / scale, GameBase::stage().width / scale, GameBase::stage().height / scale};
}

void Surround::show(const Ref<Image>& background) {
    if (!shown)
        return;
    Image& picture = *shown->picture;
    picture.setTexture(background->texture());
    picture.takeNaturalSize();
    picture.setScale(background->scaleX());
    picture.setPosition(background->position() - Point{screen().x, screen().y});
}

Hold Surround::darken() {
    if (!shown)
        return {};
    shown->countLessons(1);
    return Hold([self = Weak(shown)] {
        if (self)
            self.get()->countLessons(-1);
    });
}

void Surround::countLessons(int more) {
    lessons += more;
    Tweens& tweens = Runtime::application().tweens();
    tweens.killOf(*shade);
    tweens.to(*shade, kFades, {{prop::alpha, lessons > 0 ? kLessonsShade : 0}});
}

void Surround::draw() {
    const Rectangle pixels{0, 0, GameBase::stage().width + 0.0, GameBase::stage().height + 0.0}, units = screen();
    if (RenderLayersManager::topLayer->viewport() == pixels) {
        picture->setTexture(nullptr); // others need the room
        picture->setVisible(false);
        return;
    }
    if (Context::hasInstance() && !Context::root().isLoading)
        picture->setVisible(true);
    layer->setViewport(pixels);
    layer->stage().setStageSize(units.width, units.height);
    for (const Ref<Quad>& part : {clouds, shade})
        part->setSize(units.width, units.height);
    layer->step(0);
}

} // namespace olvara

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

} // namespace

Surround::Surround()
    : layer(Runtime::application().addLayer({}, 1, 1)), clouds(make<Quad>(1, 1, kClouds)), picture(make<Image>(nullptr)) {
    for (const Ref<Quad>& part : {clouds, Ref<Quad>(picture)})
        layer->stage().addChild(part);
    picture->setColour(kDarkness);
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
    clouds->setSize(units.width, units.height);
    layer->step(0);
}

} // namespace olvara

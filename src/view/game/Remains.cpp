#include "view/game/Remains.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/LayoutManager.h"
#include "core/utils/PEUtil.h"
#include "view/game/BoardPictures.h"
#include "view/game/PieceLooks.h"

#include <string>

namespace olvara {

namespace {

using board::Kind;

constexpr double kSplinterRate = 30, kPuffRate = 24; // frames a second
constexpr double kDustTime = 1;                      // seconds

struct Splinters {
    std::string frames;
    double rate;
};

Splinters splintersOf(const board::Look& look) {
    if (look.kind == Kind::mushroom)
        return {look.stage > 0 ? "gems/mbreak" : "gems/mstbreak", 12};
    if (isPlainPiece(look))
        return {"effects/gem" + std::to_string(look.colour) + "Break", kSplinterRate};
    return {"effects/removeEffect", kPuffRate};
}

} // namespace

double Remains::scatter(Container& piece, const board::Look& look) {
    const Splinters splinters = splintersOf(look);
    const Ref<FrameClip> shown = BoardPictures::playFrames(piece, splinters.frames, splinters.rate);
    if (!shown)
        return 0;
    piece.addChildAt(shown, 0);
    if (!isPlainPiece(look) && board::isStandardColor(look.colour)) // the foam is white
        shown->setColour(LayoutManager::ask("Colors.txtMoveBombColors")[look.colour - 1].toWhole());
    return shown->frameCount() / splinters.rate;
}

void Remains::puffDust(const Container& piece, board::Colour colour) {
    const ParticleDescription* const dust = SetupMap::getDustParticlesByColor(colour);
    const Ref<Container> layer(piece.parent());
    if (!dust || !layer)
        return;
    const Ref<Texture> grain = Context::assetsManager().getTexture(dust->texture);
    const Ref<ParticleSystem> cloud = PEUtil::show(layer, *dust, grain, kDustTime, piece.x(), piece.y());
    layer->addChildAt(cloud, 0); // or it would dirty the pieces that fall into the cell
}

} // namespace olvara

#include "core/Runtime.h"
#include "platform/display/FrameClip.h"
#include "platform/display/Layer.h"
#include "platform/graphics/TextureStore.h"
#include "sampler/Pages.h"

namespace olvara {

void showSprites(Page& page) {
    page.note("plain, scaled, turned, skewed", 60, 100, 600);
    page.picture("gems/gem1", 80, 150);
    page.picture("gems/gem2", 200, 150, 1.5);
    const auto turned = page.picture("gems/gem3", 400, 190);
    turned->centrePivot();
    turned->setRotation(0.5);
    page.picture("gems/gem4", 500, 150)->setSkew(0.4, 0);

    page.note("half transparent, tinted, added", 700, 100, 600);
    page.picture("gems/gem5", 740, 150)->setAlpha(0.5);
    page.picture("gems/gem6", 860, 150)->setColour(0xFF8040);
    page.picture("effects/glow", 960, 130)->setBlend(Blend::add);

    page.note("frames, one after another", 60, 330, 600);
    const auto bubble = page.put(make<FrameClip>(Runtime::application().textures().withPrefix("bubble"), 12), 330, 380);
    page.stage()->layer().animate(bubble, [clip = bubble.get()](double seconds) { clip->advance(seconds); });

    page.note("hundreds of them", 700, 330, 600);
    for (int i = 0; i < 300; ++i)
        page.picture("gems/gem" + std::to_string(1 + i % 6), 740 + i % 30 * 18, 380 + i / 30 * 24, 0.5);
}

} // namespace olvara

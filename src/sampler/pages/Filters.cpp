#include "core/Runtime.h"
#include "platform/display/Quad.h"
#include "platform/graphics/Filter.h"
#include "sampler/Pages.h"

namespace olvara {

namespace {

Ref<ColourFilter> colours(const std::function<void(ColourFilter&)>& change) {
    const auto filter = make<ColourFilter>();
    change(*filter);
    return filter;
}

} // namespace

void showMasksAndFilters(Page& page) {
    struct Sample {
        const char* what;
        Ref<Filter> filter;
    };
    const Sample samples[] = {
        {"as it is", nullptr},
        {"brighter", colours([](ColourFilter& filter) { filter.adjustBrightness(0.2); })},
        {"grey", colours([](ColourFilter& filter) { filter.adjustSaturation(-1); })},
        {"contrast", colours([](ColourFilter& filter) { filter.adjustContrast(0.6); })},
        {"hue", colours([](ColourFilter& filter) { filter.adjustHue(0.5); })},
        {"tinted", colours([](ColourFilter& filter) { filter.tint(0x40A0FF, 0.7); })},
        {"glow", make<GlowFilter>(0xFFFFFF, 1, 8, 2)},
        {"shadow", make<DropShadowFilter>(8, 0.785, 0, 0.6, 6)},
    };
    double x = 40;
    for (const Sample& sample : samples) {
        page.note(sample.what, x, 90, 150);
        page.picture("helpers/smash", x + 20, 130)->setFilter(sample.filter);
        x += 165;
    }

    page.note("water", 40, 300, 400);
    const auto water = make<DisplacementFilter>(Page::texture("CausticsRender_001"), 60);
    const auto picture = page.picture("back1", 40, 340, 0.3);
    picture->setClip(Rectangle{0, 0, 1333, 1100});
    picture->setFilter(water);
    Runtime::application().tweens().to(*water, 10, {{property<&DisplacementFilter::mapX>, 300}},
                                       {.ease = Ease::linear, .repeat = -1, .owner = &page});

    page.note("a mask moves over it", 480, 300, 400);
    const auto masked = page.picture("panels/levelPanelPictureHolder", 480, 340);
    const auto window = page.put(make<Quad>(120, 200), 480, 340);
    masked->setMask(window);
    Runtime::application().tweens().to(*window, 2, {{prop::x, 790}}, {.repeat = -1, .backAndForth = true, .owner = &page});

    page.note("cut to a rectangle", 960, 300, 400);
    const auto turned = page.picture("olvara/playButton", 1150, 440);
    turned->centrePivot();
    turned->setClip(Rectangle{0, 30, 156, 90});
}

} // namespace olvara

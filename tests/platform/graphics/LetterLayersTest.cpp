#include "platform/graphics/LetterLayers.h"

#include "platform/graphics/Surface.h"

#include <gmock/gmock.h>

namespace olvara {
namespace {

constexpr std::uint32_t kText = 0xFFFFFF, kOutline = 0x0B3558, kShadow = 0x000000;

TEST(LetterLayers, AnOutlineWithItsShadowLiesBeneathTheText) {
    const FilterChain look({make<GlowFilter>(kOutline, 1, 4, 10), make<DropShadowFilter>(2, 0, kShadow, 0.5, 0)});

    const auto layers = letterLayers(&look, kText);

    // The shadow is that of the outlined text: the text's own would lie within it.
    ASSERT_EQ(layers->size(), 3u);
    const LetterLayer &shadow = (*layers)[0], &outline = (*layers)[1], &text = (*layers)[2];
    EXPECT_EQ(shadow.rgb, kShadow);
    EXPECT_EQ(shadow.alpha, 0.5);
    EXPECT_EQ(shadow.shift, (Point{2, 0}));
    EXPECT_EQ(shadow.outline, outline.outline);
    EXPECT_EQ(outline.rgb, kOutline);
    EXPECT_NEAR(outline.outline.spread + outline.outline.soft, 4, 0.001);
    EXPECT_EQ(text.rgb, kText);
    EXPECT_EQ(text.outline, Outline{});
}

TEST(LetterLayers, AnOutlineAfterAShadowSurroundsBoth) {
    const FilterChain look({make<DropShadowFilter>(2, 0, kShadow, 1, 0), make<GlowFilter>(kOutline, 1, 4, 10)});

    const auto layers = letterLayers(&look, kText);

    ASSERT_EQ(layers->size(), 4u);
    EXPECT_EQ((*layers)[0].rgb, kOutline);
    EXPECT_EQ((*layers)[1].rgb, kOutline);
    EXPECT_EQ((*layers)[2].rgb, kShadow);
    EXPECT_EQ((*layers)[3].rgb, kText);
}

TEST(LetterLayers, ColoursChangeAndWavesNeedAPicture) {
    ColourFilter grey;
    grey.adjustSaturation(-1);
    EXPECT_EQ(letterLayers(&grey, 0xFF0000)->front().rgb, 0x4C4C4Cu);
    EXPECT_EQ(letterLayers(nullptr, 0xFF0000)->size(), 1u);

    Surface surface(Surface::Kind::none, 1, 1);
    const DisplacementFilter waves(make<Texture>(make<TexturePage>(surface, make<Picture>(1, 1)), "waves", Rectangle{0, 0, 1, 1}), 5);
    EXPECT_FALSE(letterLayers(&waves, 0xFF0000));
}

} // namespace
} // namespace olvara

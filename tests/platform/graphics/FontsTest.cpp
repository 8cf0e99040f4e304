#include "platform/graphics/Fonts.h"

#include "platform/graphics/Canvas.h"
#include "platform/graphics/Surface.h"
#include "platform/value/DecodeError.h"

#include <gmock/gmock.h>

#include <fstream>
#include <iterator>

namespace olvara {
namespace {

using testing::HasSubstr;

Bytes fileAt(const char* path) {
    std::ifstream file(path, std::ios::binary);
    return Bytes(std::istreambuf_iterator<char>(file), {});
}

// Letters of a plain, thin typeface that every Debian machine has.
class FontsTest : public testing::Test {
protected:
    FontsTest() { fonts.addVector("Sans", fileAt("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf")); }

    Surface surface{Surface::Kind::none, 100, 100};
    Fonts fonts{surface};
};

TEST_F(FontsTest, LettersOfEveryLanguageHavePicturesThatFitTheirSize) {
    const Ref<Font> font = fonts.find("Sans");
    for (const char32_t letter : U"AgÅäöĞğİıŞşΑβΩώ1!") {
        if (letter == 0)
            break;
        const Glyph glyph = font->glyph(letter, 20, 2);
        ASSERT_TRUE(glyph.texture) << static_cast<int>(letter);
        EXPECT_GT(glyph.height, 8);
        EXPECT_LT(glyph.height, 26);
        EXPECT_NEAR(glyph.texture->height, glyph.height * 2, 0.001); // one pixel of the device for one of the picture
        EXPECT_EQ(glyph.advance, font->advance(letter, 20));
    }
    EXPECT_FALSE(font->glyph(' ', 20, 1).texture);
    EXPECT_GT(font->advance(' ', 20), 0);
}

TEST_F(FontsTest, SizesGrowEvenlyAndLettersStandOnTheBaseLine) {
    const Ref<Font> font = fonts.find("Sans");
    EXPECT_DOUBLE_EQ(font->advance('m', 40), 2 * font->advance('m', 20));
    EXPECT_DOUBLE_EQ(font->lineHeight(40), 2 * font->lineHeight(20));

    const Glyph plain = font->glyph('H', 30, 1);
    EXPECT_NEAR(plain.y + plain.height, 0, 2);
    EXPECT_NEAR(plain.y, -30 * 0.73, 2);
}

TEST_F(FontsTest, PairsMoveCloserTogether) {
    const Ref<Font> font = fonts.find("Sans");
    EXPECT_LT(font->kerning('A', 'V', 20), -0.5);
    EXPECT_EQ(font->kerning('n', 'n', 20), 0);
}

TEST_F(FontsTest, BoldIsWiderAndItalicLeansRight) {
    const Ref<Font> plain = fonts.find("Sans"), bold = fonts.find("Sans", true), italic = fonts.find("Sans", false, true);
    EXPECT_GT(bold->advance('l', 48), plain->advance('l', 48) + 1);
    EXPECT_GT(bold->glyph('l', 48, 1).width, plain->glyph('l', 48, 1).width + 1);
    EXPECT_GT(italic->glyph('l', 48, 1).width, plain->glyph('l', 48, 1).width + 5);
    EXPECT_EQ(italic->advance('l', 48), plain->advance('l', 48));
}

TEST_F(FontsTest, OutlinesSurroundLettersAndShareTheirPage) {
    const Ref<Font> font = fonts.find("Sans");
    const Glyph letter = font->glyph('o', 20, 1), outline = font->glyph('o', 20, 1, {.spread = 4, .soft = 0});
    EXPECT_NEAR(outline.x, letter.x - 4, 1);
    EXPECT_NEAR(outline.width, letter.width + 8, 2);
    EXPECT_EQ(outline.texture->page, letter.texture->page);
    EXPECT_EQ(font->glyph('o', 20, 1).texture, letter.texture); // drawn once
}

TEST(LettersOnACard, AnOutlineHasNoHoleWhereTheLetterHasOne) {
    const auto surface = make<Surface>(Surface::Kind::offscreen, 1, 1);
    Fonts fonts(*surface);
    fonts.addVector("Sans", fileAt("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
    const auto middleOf = [&](const Glyph& glyph) {
        const PagePart part = glyph.texture->onCard();
        Canvas canvas(*surface);
        surface->clear(0x000000);
        canvas.begin({0, 0, 1, 1});
        Vertex* corner = canvas.addQuad(*part.page);
        for (const Point place : {Point{0, 0}, Point{1, 0}, Point{0, 1}, Point{1, 1}})
            *corner++ = {static_cast<float>(place.x), static_cast<float>(place.y), (part.u0 + part.u1) / 2, (part.v0 + part.v1) / 2,
                         0xFFFFFFFF};
        canvas.end();
        return surface->capture()->pixels;
    };
    const Ref<Font> font = fonts.find("Sans");
    EXPECT_EQ(middleOf(font->glyph('o', 20, 1)), (Bytes{0, 0, 0, 255}));
    EXPECT_EQ(middleOf(font->glyph('o', 20, 1, {.spread = 4, .soft = 0})), (Bytes{255, 255, 255, 255}));
}

TEST_F(FontsTest, ManySizesNeitherFillTheMemoryNorSpoilWhatIsShown) {
    const Ref<Font> font = fonts.find("Sans");
    const Glyph shown = font->glyph('A', 20, 1);
    const Weak<TexturePage> firstPage = shown.texture->page;
    const std::size_t before = Counted::aliveCount();
    for (int size = 20; size < 250; size += 5)
        for (char32_t letter = 'A'; letter <= 'Z'; ++letter)
            font->glyph(letter, size, 1);

    EXPECT_LT(Counted::aliveCount(), before + 2000);
    EXPECT_TRUE(firstPage);
    EXPECT_TRUE(font->glyph('A', 20, 1).texture);
}

TEST_F(FontsTest, UnknownNamesGiveTheFirstVectorFont) {
    EXPECT_FALSE(fonts.has("Game Bold"));
    EXPECT_EQ(fonts.find("Game Bold"), fonts.find("Sans"));

    const Fonts empty(surface);
    EXPECT_FALSE(empty.find("Sans")->glyph('A', 20, 1).texture);
    EXPECT_GT(empty.find("Sans")->advance('A', 20), 0);
}

TEST_F(FontsTest, BitmapLettersComeFromTheirSheetInEverySize) {
    const Ref<Texture> sheet = make<Texture>(make<TexturePage>(surface, make<Picture>(200, 100)), "sheet", Rectangle{0, 0, 200, 100}, 2);
    fonts.addBitmap("Numbers", sheet, R"(<font>
        <info size="20"/><common lineHeight="24" base="18"/>
        <chars><char id="49" x="10" y="5" width="8" height="16" xoffset="1" yoffset="2" xadvance="10"/>
               <char id="32" x="0" y="0" width="0" height="0" xoffset="0" yoffset="0" xadvance="6"/></chars>
        <kernings><kerning first="49" second="49" amount="-2"/></kernings></font>)");

    const Ref<Font> font = fonts.find("Numbers", true);
    const Glyph one = font->glyph('1', 40, 1);
    EXPECT_TRUE(font->coloured());
    EXPECT_DOUBLE_EQ(one.x, 2);
    EXPECT_DOUBLE_EQ(one.y, 2 * (2 - 18));
    EXPECT_DOUBLE_EQ(one.width, 16);
    EXPECT_DOUBLE_EQ(one.advance, 20);
    EXPECT_FLOAT_EQ(one.texture->u0, 0.1f); // the sheet has two pixels for each unit
    EXPECT_DOUBLE_EQ(font->kerning('1', '1', 40), -4);
    EXPECT_DOUBLE_EQ(font->lineHeight(10), 12);
    EXPECT_FALSE(font->glyph(' ', 40, 1).texture);
    EXPECT_EQ(font->advance('2', 40), 0);
}

TEST_F(FontsTest, BrokenFontsSayWhatIsWrongAndAreNotAdded) {
    const Ref<Texture> sheet = make<Texture>(make<TexturePage>(surface, make<Picture>(10, 10)), "sheet", Rectangle{0, 0, 10, 10});
    const std::pair<const char*, const char*> cases[] = {
        {"<font><chars>", "bitmap font"},
        {"<fonts/>", "no <font>"},
        {"<font/>", "size"},
        {"<font><info size='10'/><chars><char id='65' x='5' y='5' width='6' height='2'/></chars></font>", "letter 65"},
    };
    for (const auto& [description, message] : cases) {
        try {
            fonts.addBitmap("Broken", sheet, description);
            ADD_FAILURE() << description;
        } catch (const DecodeError& error) {
            EXPECT_THAT(error.what(), HasSubstr(message));
        }
    }
    EXPECT_THROW(fonts.addVector("Broken", {}), DecodeError);
    EXPECT_THROW(fonts.addVector("Broken", {'<', 'h', 't', 'm', 'l', '>'}), DecodeError);
    EXPECT_FALSE(fonts.has("Broken"));
}

} // namespace
} // namespace olvara

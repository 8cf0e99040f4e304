#include "tests/platform/display/Scene.h"

#include "platform/display/Letters.h"
#include "platform/display/TextField.h"
#include "platform/display/TextInput.h"
#include "platform/display/TextLayout.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

// Without content a font has letters of a size but no pictures.
struct Texts : testing::Test {
    Scene scene;
    Ref<Font> font = scene.fonts.find("");

    Ref<TextField> field(double width, double height, std::string text, TextFormat format = {.size = 20}) {
        return make<TextField>(scene.fonts, width, height, std::move(text), std::move(format));
    }

    // The text with a "/" at the end of each line.
    std::string lines(std::string_view text, double room, TextFormat format = {.size = 20}) {
        return linesOf(TextLayout::of(lettersOf(text), *font, format, format.size, room));
    }
    static std::string linesOf(const TextLayout& layout) {
        std::string result;
        for (std::size_t i = 0; i < layout.lines.size(); ++i) {
            for (std::size_t j = layout.lines[i].firstLetter; j < layout.endOfLine(i); ++j)
                result += static_cast<char>(layout.letters[j].letter);
            result += "/";
        }
        return result;
    }
    double widthOf(std::string_view text, double size = 20) { return TextLayout::of(lettersOf(text), *font, {}, size, 1e9).width; }
};

TEST_F(Texts, BreakBetweenWords) {
    const double room = widthOf("three fish");
    EXPECT_EQ(lines("three fish and a crab", room), "three fish /and a crab/");
    EXPECT_EQ(lines("three\r\nfish\n\nswim", room), "three/fish//swim/");
    EXPECT_EQ(lines("unbreakables", widthOf("unbreak")), "unbreak/ables/");
    EXPECT_EQ(lines("three fish and a crab", room, {.size = 20, .wordWrap = false}), "three fish and a crab/");
    EXPECT_EQ(lines("", room), "/");
}

TEST_F(Texts, StandWhereTheirFormatSays) {
    const auto text = field(200, 100, "ab");
    const double width = widthOf("ab"), height = font->lineHeight(20);
    EXPECT_EQ(text->textBounds(), (Rectangle{(200 - width) / 2, (100 - height) / 2, width, height}));

    text->setFormat({.size = 20, .horizontal = Align::right, .vertical = Align::bottom});
    EXPECT_EQ(text->textBounds(), (Rectangle{200 - width, 100 - height, width, height}));

    text->setText("a\nb");
    text->setFormat({.size = 20, .horizontal = Align::left, .vertical = Align::top, .leading = 7});
    EXPECT_EQ(text->textBounds(), (Rectangle{0, 0, std::max(widthOf("a"), widthOf("b")), 2 * height + 7}));
}

TEST_F(Texts, ASelfSizingFieldHasItsNewSizeAtOnce) {
    const auto text = field(100, 10, "short");
    text->setAutoSize(AutoSize::both);
    const double before = text->width();
    EXPECT_DOUBLE_EQ(before, widthOf("short"));
    text->setText("a much longer text");
    EXPECT_GT(text->width(), before);
    EXPECT_DOUBLE_EQ(text->height(), font->lineHeight(20));

    text->setAutoSize(AutoSize::vertical); // only downwards
    EXPECT_DOUBLE_EQ(text->width(), 100);
    EXPECT_GT(text->height(), font->lineHeight(20));
    text->setAutoSize(AutoSize::none);
    EXPECT_EQ(text->ownBounds(), (Rectangle{0, 0, 100, 10}));
}

TEST_F(Texts, LettersShrinkToFitAndNeverGrow) {
    const auto text = field(widthOf("medium"), 30, "a rather long text for so small a field");
    text->setShrinkToFit(true);
    const Rectangle small = text->textBounds();
    EXPECT_LE(small.width, text->width());
    EXPECT_LE(small.height, 30);
    EXPECT_GT(small.height, 20); // as large as possible

    text->setText("medium");
    EXPECT_DOUBLE_EQ(text->textBounds().width, widthOf("medium"));
    text->setText("me");
    EXPECT_DOUBLE_EQ(text->textBounds().width, widthOf("me"));
    text->setText("mediummedium"); // no word is broken
    EXPECT_LE(text->textBounds().height, font->lineHeight(20) / 2 + 1);
}

TEST_F(Texts, NoWordOfACentredTextIsLeftAlone) {
    const double room = widthOf("You are so close! Play on with") + 1;
    const auto broken = [&](std::string_view text) { return linesOf(TextLayout::balanced(lettersOf(text), *font, {}, 20, room)); };
    EXPECT_EQ(broken("You are so close! Play on with moves?"), "You are so close!/Play on with moves?/");
    EXPECT_EQ(broken("You are so close!\nPlay"), "You are so close!/Play/");
    EXPECT_EQ(broken("Go online!\n\nYou need a connection for all of this."), "Go online!//You need a connection/for all of this./");

    const auto widthOfField = [&](Align align) {
        return field(room, 100, "You are so close! Play on with moves?", {.size = 20, .horizontal = align})->textBounds().width;
    };
    EXPECT_LT(widthOfField(Align::centre), widthOfField(Align::left));
}

TEST_F(Texts, LettersSurviveBytesThatAreNone) {
    EXPECT_EQ(textOf(lettersOf("Ελλάς ğüşiöç åäö 🐟")), "Ελλάς ğüşiöç åäö 🐟");
    EXPECT_EQ(lettersOf("a\xFF"
                        "b\xC3"),
              U"a\uFFFDb\uFFFD");
    EXPECT_EQ(lettersOf("\xE2\x82"), U"\uFFFD\uFFFD");
    EXPECT_EQ(lettersOf("\xC0\x80"), U"\uFFFD\uFFFD"); // a hidden end of text
}

TEST_F(Texts, AnInputTakesLettersWhileItHasTheFocus) {
    const auto input = scene.add<TextInput>(scene.stage, scene.fonts, 200, 40, TextFormat{.size = 20}, "Name", 5);
    std::string heard;
    for (const char* type : {"focusIn", "focusOut", "change"})
        input->listen(type, [&](Event& event) { heard += event.type + " "; });
    const auto tap = [&](Point at) {
        scene.touch(TouchPhase::began, at);
        scene.touch(TouchPhase::ended, at);
        scene.run();
        return std::exchange(heard, {});
    };
    const auto shown = [&] { return as<TextField>(input->childAt(0))->text(); };

    EXPECT_EQ(shown(), "Name");
    EXPECT_EQ(tap({100, 20}), "focusIn ");
    EXPECT_EQ(scene.stage.keyFocus(), input.get());
    EXPECT_EQ(shown(), "");

    input->type("åb\n");
    input->type("cdefg");
    EXPECT_EQ(input->text(), "åbcde");
    for (int i = 0; i < 4; ++i)
        input->deleteLetter();
    EXPECT_EQ(shown(), "å");
    EXPECT_EQ(std::exchange(heard, {}), "change change change change change change ");

    EXPECT_EQ(tap({500, 500}), "focusOut ");
    EXPECT_EQ(scene.stage.keyFocus(), nullptr);

    input->setFocus(true);
    input->removeFromParent();
    EXPECT_EQ(heard, "focusIn focusOut ");
    EXPECT_EQ(scene.stage.keyFocus(), nullptr);
}

} // namespace
} // namespace olvara

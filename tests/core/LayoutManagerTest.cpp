#include "core/managers/LayoutManager.h"

#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"
#include "platform/display/SliceImage.h"
#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

class Layout : public testing::Test {
protected:
    void SetUp() override {
        AlignUtil::STAGE_WIDTH = 760; // others may have left it upright
        AlignUtil::STAGE_HEIGHT = 750;
        LayoutManager::LAYOUT_DATA = Value::object({
            {"Panel", Value::object({
                          {"gap", 7},
                          {"button", Value::object({{"x", 0}, {"y", 20}, {"label", Value::object({{"size", 24}, {"x", 5.9}})}})},
                          {"picture", Value::object({{"scaleX", 2}, {"width", 300}, {"height", 40}, {"alpha", 0}})},
                          {"half", Value::object({{"x", nullptr}, {"y", 5}, {"alpha", nullptr}})},
                          {"old", Value::object({{"font", "Display Black"}, {"size", 30}})},
                      })},
        });
    }
    void TearDown() override {
        LayoutManager::LAYOUT_DATA = {};
        LayoutManager::DEFAULT_LAYOUT_SIZE = {};
    }

    Ref<Texture> texture(double width, double height) {
        const auto picture = make<Picture>(static_cast<int>(width), static_cast<int>(height));
        return make<Texture>(make<TexturePage>(test.application.surface(), picture), "", Rectangle{0, 0, width, height});
    }

    TestApplication test;
};

TEST_F(Layout, KeysLeadThroughTheTree) {
    EXPECT_EQ(LayoutManager::ask("Panel.gap"), Value(7));
    EXPECT_EQ(LayoutManager::ask("Panel.button.label.size"), Value(24));
    EXPECT_EQ(LayoutManager::ask("Panel.button."), LayoutManager::ask("Panel.button"));
    EXPECT_EQ(LayoutManager::ask("Panel..button"), LayoutManager::ask("Panel"));
    EXPECT_EQ(LayoutManager::ask(""), LayoutManager::LAYOUT_DATA);
    for (const char* missing : {"Nobody", "Nobody.button.label", "Panel.gap.button", "panel.gap"})
        EXPECT_TRUE(LayoutManager::ask(missing).isNothing()) << missing;

    EXPECT_EQ(LayoutManager::askPoint("Panel.button"), (Point{0, 20}));
    EXPECT_EQ(LayoutManager::askPoint("Panel.picture"), Point());
    EXPECT_EQ(LayoutManager::askRectangle("Nobody"), Rectangle());

    LayoutManager::DEFAULT_LAYOUT_SIZE = {1024, 768};
    EXPECT_EQ(LayoutManager::getDefaultLayoutSize(), (Point{1024, 768}));
    EXPECT_EQ(LayoutManager::getDefaultLayoutSize(false), (Point{768, 1024}));
}

TEST_F(Layout, AnUprightPhoneHasItsOwnPlaces) {
    LayoutManager::LAYOUT_DATA.set("Upright", Value::object({{"Panel", Value::object({{"gap", 9}})}}));
    EXPECT_EQ(LayoutManager::ask("Panel.gap"), Value(7));
    std::swap(AlignUtil::STAGE_WIDTH, AlignUtil::STAGE_HEIGHT);
    EXPECT_EQ(LayoutManager::ask("Panel.gap"), Value(9));
    EXPECT_EQ(LayoutManager::ask("Panel.button.y"), Value(20));
    std::swap(AlignUtil::STAGE_WIDTH, AlignUtil::STAGE_HEIGHT);
}

TEST_F(Layout, PicturesTakeTheScaleSlicedOnesTheSize) {
    const auto image = make<Image>(texture(100, 10));
    LayoutManager::apply(image, "Panel.picture");
    EXPECT_EQ(image->width(), 200);
    EXPECT_EQ(image->height(), 40);
    EXPECT_EQ(image->alpha(), 0);
    EXPECT_EQ(image->name, "Panel.picture");

    const auto sliced = make<SliceImage>(texture(100, 10), Rectangle{10, 2, 80, 6});
    LayoutManager::apply(sliced, "Panel.picture");
    EXPECT_EQ(sliced->width(), 300);
    EXPECT_EQ(sliced->scaleX(), 1);
}

TEST_F(Layout, WhatAnEntryLeavesOpenStays) {
    const auto quad = make<Quad>(10, 10);
    quad->setPosition(3, 3);
    LayoutManager::apply(quad, "Panel.half");
    EXPECT_EQ(quad->position(), (Point{3, 5}));
    EXPECT_EQ(quad->alpha(), 1);

    LayoutManager::position(quad, Value::object(), {10, 20});
    EXPECT_EQ(quad->position(), (Point{13, 25}));
    LayoutManager::position(quad, "Panel.button", {1, 1});
    EXPECT_EQ(quad->position(), (Point{1, 21}));
    LayoutManager::position(quad, "Nobody", {100, 100});
    LayoutManager::apply(nullptr, "Panel.half");
    EXPECT_EQ(quad->position(), (Point{1, 21}));
}

TEST_F(Layout, AStyleFillsWhatItsEntryLeavesOpen) {
    const TextStyle style = LayoutManager::askStyle("Panel.button.label", Value::object({{"size", 30}, {"color", 0xFF0000}}));
    EXPECT_EQ(style.size, 24);
    EXPECT_EQ(style.color, 0xFF0000u);
    EXPECT_EQ(style.x, 5) << "whole units";
    EXPECT_EQ(LayoutManager::askStyle("Panel.old").font, "Game Bold");
    EXPECT_EQ(LayoutManager::ask("Panel.old.font"), Value("Game Bold"));
    EXPECT_EQ(LayoutManager::askStyle("Nobody").size, 12);
}

TEST_F(Layout, AStyleSurvivesAsData) {
    TextStyle style(Value::object({{"hAlign", "left"}, {"glowColor", 0xFFFFFF}, {"swapFilters", true}, {"unknown", 1}}));
    style.offsets = Point{3, 4};
    const TextStyle copy(style.toObject());
    EXPECT_EQ(copy.hAlign, "left");
    EXPECT_EQ(copy.offsets, (Point{3, 4}));
    EXPECT_FALSE(copy.swapFilters);
    EXPECT_EQ(TextStyle().toObject()["offsets"], Value::object({{"x", 0}, {"y", 0}}));

    const Value filters = Value::object({{"glowStrength", 3}, {"size", 99}});
    const TextStyle made = TextStyle::createStyle("", 20, 0x0000FF, filters, "right", false, {1, 2, 30, 40});
    EXPECT_EQ(made.glowStrength, 3);
    EXPECT_EQ(made.size, 20);
    EXPECT_EQ(made.height, 40);
}

TEST_F(Layout, ATextTakesLookAndPlaceOfItsStyle) {
    TextStyle style = LayoutManager::askStyle(
        "Panel.button.label", Value::object({{"font", "Game Bold2"}, {"hAlign", "left"}, {"vAlign", ""}, {"width", 90}, {"height", 30}}));
    style.offsets = Point{10, 0};
    const auto text = DisplayUtil::createTextFieldFromStyle(style, "Play");
    EXPECT_EQ(text->format().font, "Game Bold");
    EXPECT_EQ(text->format().horizontal, Align::left);
    EXPECT_EQ(text->format().vertical, Align::centre);
    EXPECT_EQ(text->bounds(), (Rectangle{15, 0, 90, 30}));
    EXPECT_EQ(text->name, "Panel.button.label");
    EXPECT_TRUE(text->shrinksToFit());
    EXPECT_FALSE(text->touchable());
    EXPECT_FALSE(text->filter());
}

TEST_F(Layout, GlowThenShadowUnlessSwapped) {
    const auto filtersOf = [](const Value& data) {
        const auto text = DisplayUtil::createTextFieldFromStyle(TextStyle(data));
        std::string order;
        const auto chain = as<FilterChain>(text->filter());
        for (const auto& filter : chain ? chain->filters : std::vector{text->filter()})
            order += as<GlowFilter>(filter) ? "glow " : as<DropShadowFilter>(filter) ? "shadow " : "none";
        return order;
    };
    EXPECT_EQ(filtersOf(Value::object({{"glowStrength", 2}, {"shadowStrength", 1}})), "glow shadow ");
    EXPECT_EQ(filtersOf(Value::object({{"glowStrength", 2}, {"shadowStrength", 1}, {"swapFilters", true}})), "shadow glow ");
    EXPECT_EQ(filtersOf(Value::object({{"shadowStrength", 1}})), "shadow ");
    EXPECT_EQ(filtersOf(Value::object()), "none");
}

} // namespace
} // namespace olvara

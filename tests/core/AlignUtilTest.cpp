#include "core/utils/AlignUtil.h"

#include "platform/display/Container.h"
#include "platform/display/Quad.h"
#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

class Aligning : public testing::Test {
protected:
    void SetUp() override {
        AlignUtil::STAGE_WIDTH = 768;
        AlignUtil::STAGE_HEIGHT = 1024;
    }
    void TearDown() override {
        AlignUtil::ROUND_COORDINATES = false;
        AlignUtil::STAGE_WIDTH = 760;
        AlignUtil::STAGE_HEIGHT = 750;
    }

    // Stands at x and y with its pivot in the middle, as animated things do.
    static Ref<Quad> centred(double width, double height, double x = 0, double y = 0) {
        const auto quad = make<Quad>(width, height);
        quad->centrePivot();
        quad->setPosition(x, y);
        return quad;
    }

    TestApplication test;
    const Ref<Quad> box = make<Quad>(100, 50);
};

TEST_F(Aligning, EveryKeyPlacesWhatIsSeenWhateverThePivot) {
    struct Case {
        const char* key;
        Rectangle seen; // of a box of 100 by 50 in a room of 300 by 200 at 10, 20, moved by 1, 2
    };
    const auto kept = centred(100, 50, 500, 600);
    const Rectangle before = kept->bounds();
    const Case cases[] = {
        {AlignUtil::ALIGN_LEFT, {11, before.y, 100, 50}},
        {AlignUtil::ALIGN_CENTER, {111, before.y, 100, 50}},
        {AlignUtil::ALIGN_RIGHT, {211, before.y, 100, 50}},
        {AlignUtil::ALIGN_TOP, {before.x, 22, 100, 50}},
        {AlignUtil::ALIGN_MIDDLE, {before.x, 97, 100, 50}},
        {AlignUtil::ALIGN_BOTTOM, {before.x, 172, 100, 50}},
        {AlignUtil::ALIGN_LEFT_TOP, {11, 22, 100, 50}},
        {AlignUtil::ALIGN_CENTER_MIDDLE, {111, 97, 100, 50}},
        {AlignUtil::ALIGN_RIGHT_BOTTOM, {211, 172, 100, 50}},
        {AlignUtil::ALIGN_NONE, before},
        {"alignTop-alignLeft", before},
    };
    for (const Case& one : cases) {
        kept->setPosition(500, 600);
        AlignUtil::align(Rectangle{10, 20, 300, 200}, kept, one.key, {1, 2});
        EXPECT_EQ(kept->bounds(), one.seen) << one.key;
    }
    AlignUtil::left(Ref<Quad>(), box);
    AlignUtil::centerMiddle(AlignUtil::stageRect(), nullptr);
    EXPECT_EQ(box->x(), 0);
}

TEST_F(Aligning, RoundsHalvesUpward) {
    AlignUtil::ROUND_COORDINATES = true;
    AlignUtil::left(Rectangle{10.5, 0, 1, 1}, box);
    EXPECT_EQ(box->x(), 11);
    AlignUtil::left(Rectangle{-10.5, 0, 1, 1}, box);
    EXPECT_EQ(box->x(), -10);
}

TEST_F(Aligning, SeveralLineUpAtTheOutermostOrTheAverage) {
    const auto wide = make<Quad>(200, 10), narrow = make<Quad>(50, 10);
    const auto linedUp = [&](const char* key) {
        wide->setPosition(100, 0);
        narrow->setPosition(20, 40);
        AlignUtil::multiAlign({wide, narrow}, key);
        return std::pair(wide->position(), narrow->position());
    };
    EXPECT_EQ(linedUp(AlignUtil::ALIGN_LEFT), std::pair(Point{20, 0}, Point{20, 40}));
    EXPECT_EQ(linedUp(AlignUtil::ALIGN_RIGHT), std::pair(Point{100, 0}, Point{250, 40}));
    EXPECT_EQ(linedUp(AlignUtil::ALIGN_BOTTOM), std::pair(Point{100, 40}, Point{20, 40}));
    EXPECT_EQ(linedUp(AlignUtil::ALIGN_CENTER), std::pair(Point{22.5, 0}, Point{97.5, 40})); // centres at 200 and 45
    EXPECT_EQ(linedUp(AlignUtil::ALIGN_LEFT_TOP), std::pair(Point{100, 0}, Point{20, 40}));
}

TEST_F(Aligning, FitsIntoAFrame) {
    struct Case {
        double width, height;
        bool shrinkOnly, invertFit;
        double scale;
    };
    for (const Case& one : {Case{1000, 500, true, false, 0.76},
                            {100, 100, true, false, 1},
                            {100, 100, false, false, 7.5},
                            {100, 100, false, true, 7.6},
                            {0, 0, false, false, 1}}) {
        const auto picture = make<Quad>(one.width, one.height);
        picture->setRotation(1);
        AlignUtil::fit(Rectangle{0, 0, 760, 750}, picture, one.shrinkOnly, 1, one.invertFit);
        EXPECT_NEAR(picture->scaleX(), one.scale, 1e-9) << one.width << " " << one.invertFit;
        EXPECT_EQ(picture->bounds().centre(), (Point{380, 375}));
    }

    const auto sheet = make<Quad>(200, 100);
    Rectangle part{100, 50, 100, 50}; // its lower right quarter
    AlignUtil::fitRect(Rectangle{0, 0, 300, 300}, sheet, part);
    EXPECT_EQ(sheet->scaleX(), 3);
    EXPECT_EQ(part, (Rectangle{0, 75, 300, 150}));
}

TEST_F(Aligning, ABubbleGoesWhereThereIsRoomAndStaysOnTheStage) {
    struct Case {
        Rectangle source;
        const char* side;
        Point corner;
    };
    for (const Case& one : {Case{{100, 500, 50, 50}, AlignUtil::ALIGN_RIGHT, {155, 507}},
                            {{600, 500, 50, 50}, AlignUtil::ALIGN_LEFT, {295, 507}},
                            {{200, 500, 400, 50}, AlignUtil::ALIGN_TOP, {255, 443}},
                            {{200, 10, 400, 50}, AlignUtil::ALIGN_BOTTOM, {255, 67}},
                            {{200, 10, 400, 1010}, AlignUtil::ALIGN_CENTER_MIDDLE, {255, 497}}}) {
        const auto bubble = make<Quad>(300, 50);
        EXPECT_EQ(AlignUtil::placeAround(one.source, bubble, {5, 7}), one.side);
        EXPECT_EQ(bubble->position(), one.corner) << one.side;
    }
    EXPECT_EQ(AlignUtil::placeAround(Rectangle(), nullptr), AlignUtil::ALIGN_NONE);

    box->setPosition(-30, 1000);
    EXPECT_EQ(AlignUtil::keepOnScreen(box, {10, 10}), (Point{40, -36}));
    EXPECT_EQ(box->position(), (Point{10, 964}));
    const auto wide = make<Quad>(1000, 10);
    wide->setX(-100);
    AlignUtil::keepOnScreen(wide, {10, 0});
    EXPECT_EQ(wide->bounds().right(), 758) << "its right end counts";
}

TEST_F(Aligning, CentringThePivotMovesNothing) {
    AlignUtil::ROUND_COORDINATES = true;
    const auto picture = make<Quad>(101, 51);
    picture->setPosition(10, 10);
    AlignUtil::pivotCenter(picture);
    EXPECT_EQ(picture->pivotX(), 51);
    EXPECT_EQ(picture->pivotY(), 26);
    EXPECT_EQ(picture->bounds(), (Rectangle{10, 10, 101, 51}));

    AlignUtil::ROUND_COORDINATES = false;
    picture->setScale(2);
    picture->setRotation(0.5);
    const Rectangle before = picture->bounds();
    for (int i = 0; i < 3; ++i)
        AlignUtil::pivotCenter(picture);
    EXPECT_NEAR(picture->bounds().x, before.x, 1e-9);
    EXPECT_NEAR(picture->bounds().y, before.y, 1e-9);
}

TEST_F(Aligning, AFlightLandsWhereAndWhenItShould) {
    std::string heard;
    box->setVisible(false);
    AlignUtil::flyPath(box, {300, 400}, {.scale = 0.5, .onComplete = [&heard] { heard += "landed"; }, .delay = 1});
    test.run(0.9);
    EXPECT_FALSE(box->visible());
    test.run(1.1);
    EXPECT_TRUE(box->visible());
    EXPECT_NE(box->position(), Point());
    EXPECT_EQ(heard, "");
    test.run(1.1);
    EXPECT_EQ(box->position(), (Point{300, 400}));
    EXPECT_EQ(box->scaleY(), 0.5);
    EXPECT_EQ(heard, "landed");

    AlignUtil::flyPath(box, {0, 0}, {.scale = 3, .duration = 1, .from = true});
    EXPECT_EQ(box->position(), Point());
    EXPECT_EQ(box->scaleX(), 3);
    test.run(1.1);
    EXPECT_EQ(box->position(), (Point{300, 400}));
    EXPECT_EQ(box->scaleX(), 0.5);
}

TEST_F(Aligning, AFlightIsStraightOrThrownUpward) {
    const auto highest = [&](auto fly) { // above the straight line from left to right
        box->setPosition(0, 0);
        fly();
        double y = 0;
        for (int frame = 0; frame < 60; ++frame) {
            test.run(1.0 / 60);
            y = std::abs(box->y()) > std::abs(y) ? box->y() : y;
        }
        return y;
    };
    EXPECT_NEAR(highest([&] { AlignUtil::flyPath(box, {400, 0}, {.duration = 1, .curvature = 0}); }), 0, 1e-9);
    for (int i = 0; i < 10; ++i)
        EXPECT_LE(highest([&] { AlignUtil::flyPath(box, {400, 0}, {.duration = 1, .ballistic = true}); }), 1e-9);
    EXPECT_NEAR(highest([&] { AlignUtil::flyBallisticPath(box, {400, 0}, {.duration = 1}); }), -120, 5);
    EXPECT_NEAR(highest([&] { AlignUtil::flyBallisticPath(box, {-400, 0}, {.duration = 1}); }), 120, 5);
}

TEST_F(Aligning, FlipsInPlaceAndConvertsPoints) {
    box->setPosition(30, 40);
    AlignUtil::flip(box, AlignUtil::FLIP_HORIZONTAL);
    EXPECT_EQ(box->bounds(), (Rectangle{30, 40, 100, 50}));
    EXPECT_EQ(box->localToGlobal({0, 0}), (Point{130, 40}));

    const auto other = make<Container>();
    other->setPosition(10, 10);
    EXPECT_EQ(AlignUtil::localToLocal(box, other, {0, 0}), (Point{120, 30}));
    EXPECT_EQ(AlignUtil::localToLocal(box, nullptr, {5, 5}), Point());
}

} // namespace
} // namespace olvara

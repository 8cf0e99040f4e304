#include "platform/event/Errors.h"
#include "tests/platform/display/Scene.h"

#include "platform/display/Quad.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

// Two buttons side by side on a panel; notes what each of them hears.
struct Touches : testing::Test {
    Scene scene;
    Ref<Container> panel = scene.add<Container>(scene.stage);
    Ref<Quad> left = scene.add<Quad>(*panel, 100, 100), right = scene.add<Quad>(*panel, 100, 100);
    std::string heard;

    Touches() {
        right->setX(300);
        note(*left, "left");
        note(*right, "right");
    }

    void note(DisplayObject& object, std::string name) {
        object.listen("touch", &scene.layer->stage(), [this, &object, name](Event& event) {
            static const char* const names[] = {"hover", "began", "moved", "stationary", "ended"};
            const Touch* const touch = static_cast<TouchEvent&>(event).touchOn(object);
            heard += name + ":" + (touch ? names[static_cast<int>(touch->phase)] : "gone") + " ";
        });
    }

    std::string hearing() { return std::exchange(heard, {}); }
    std::string after(TouchPhase phase, Point at, int id = 0) {
        scene.touch(phase, at, id);
        scene.run();
        return hearing();
    }
};

TEST_F(Touches, BelongToWhatTheyBeganOnUntilTheyEnd) {
    EXPECT_EQ(after(TouchPhase::began, {50, 50}), "left:began ");
    EXPECT_EQ(after(TouchPhase::moved, {350, 50}), "left:moved ");
    left->removeFromParent();
    panel->removeFromParent();
    note(*panel, "panel");
    EXPECT_EQ(after(TouchPhase::ended, {350, 50}), "left:ended panel:ended ");
}

TEST_F(Touches, GoInnermostFirstAndPastWhatIsDisposed) {
    note(*panel, "panel");
    note(scene.stage, "stage");
    EXPECT_EQ(after(TouchPhase::began, {50, 50}), "left:began panel:began stage:began ");
    left->dispose();
    EXPECT_EQ(after(TouchPhase::ended, {50, 50}), "panel:ended stage:ended ");
    EXPECT_EQ(after(TouchPhase::began, {200, 500}), "stage:began "); // nothing there
}

TEST_F(Touches, MovesWithinAFrameBecomeOneAndBeganAndEndedNever) {
    std::vector<Point> movements;
    panel->setScale(2);
    left->listen("touch", [&](Event& event) {
        if (const Touch* touch = static_cast<TouchEvent&>(event).touchOn(*left, TouchPhase::moved))
            movements.push_back(touch->movement(*left));
    });
    for (int tap = 0; tap < 2; ++tap) {
        scene.touch(TouchPhase::began, {50, 50});
        scene.touch(TouchPhase::moved, {60, 50});
        scene.touch(TouchPhase::moved, {70, 60});
        scene.touch(TouchPhase::ended, {70, 60});
    }
    scene.run();
    EXPECT_EQ(hearing(), "left:began left:moved left:ended left:began left:moved left:ended ");
    EXPECT_EQ(movements, (std::vector<Point>{{10, 5}, {10, 5}}));
    scene.run();
    EXPECT_EQ(hearing(), "");
}

TEST_F(Touches, OneEventCarriesAllFingersAndRestingOnesAreMarked) {
    note(*panel, "panel");
    after(TouchPhase::began, {50, 50}, 1);
    int touches = 0;
    TouchPhase resting = TouchPhase::began;
    panel->listen("touch", [&](Event& event) {
        touches = static_cast<int>(static_cast<TouchEvent&>(event).touchesOn(*panel).size());
        resting = static_cast<TouchEvent&>(event).touchOn(*left)->phase;
    });

    EXPECT_EQ(after(TouchPhase::began, {350, 50}, 2), "right:began panel:began ") << "what rests is no news";
    EXPECT_EQ(touches, 2);
    EXPECT_EQ(resting, TouchPhase::stationary);
    scene.run();
    EXPECT_EQ(hearing(), ""); // all rest

    scene.touch(TouchPhase::moved, {51, 50}, 1);
    scene.touch(TouchPhase::moved, {351, 50}, 2);
    scene.run();
    EXPECT_EQ(hearing(), "left:moved panel:moved right:moved ");
}

TEST_F(Touches, AnObjectThatThePointerLeavesHearsOneEventWithoutIt) {
    EXPECT_EQ(after(TouchPhase::hover, {50, 50}), "left:hover ");
    EXPECT_EQ(after(TouchPhase::hover, {350, 50}), "left:gone right:hover ");
    EXPECT_EQ(after(TouchPhase::began, {350, 50}), "right:began ");

    // The system takes it away: a call comes in.
    scene.layer->point({.id = 0, .phase = TouchPhase::ended, .pixels = {350, 50}, .cancelled = true});
    scene.run();
    EXPECT_EQ(hearing(), "right:gone ");
    EXPECT_EQ(after(TouchPhase::ended, {350, 50}), "");
}

TEST_F(Touches, HitWhatLiesInFrontByItsRectangle) {
    const auto front = scene.add<Quad>(*panel, 100, 100), mask = scene.add<Quad>(*panel, 10, 10);
    const auto hit = [&] { return scene.stage.hitTest({50, 50}); };
    const auto hitsFront = [&](auto change, auto undo) {
        change();
        const bool result = hit() == front.get();
        undo();
        EXPECT_EQ(hit(), front.get());
        return result;
    };
    mask->setPosition(80, 80);
    mask->setTouchable(false);

    EXPECT_TRUE(hitsFront([&] { front->setAlpha(0); }, [&] { front->setAlpha(1); }));
    EXPECT_FALSE(hitsFront([&] { front->setVisible(false); }, [&] { front->setVisible(true); }));
    EXPECT_FALSE(hitsFront([&] { front->setTouchable(false); }, [&] { front->setTouchable(true); }));
    EXPECT_FALSE(hitsFront([&] { front->setScaleX(0); }, [&] { front->setScaleX(1); }));
    EXPECT_FALSE(hitsFront([&] { front->setClip(Rectangle{0, 0, 40, 40}); }, [&] { front->setClip({}); }));
    EXPECT_FALSE(hitsFront([&] { front->setMask(mask); }, [&] { front->setMask(nullptr); }));

    // A mask takes no touches itself.
    left->setMask(front);
    EXPECT_EQ(hit(), left.get());
    left->setMask(nullptr);

    // A container has no surface of its own, and hides all of its children from touches.
    const auto cover = scene.add<Container>(scene.stage);
    EXPECT_EQ(hit(), front.get());
    panel->setTouchable(false);
    EXPECT_EQ(hit(), &scene.stage);
}

// A board answers for all of its pieces.
class Board : public Container {
public:
    DisplayObject* hitTest(Point point) override { return ownBounds().contains(point) ? this : nullptr; }
};

TEST_F(Touches, AClassMayAnswerForItself) {
    const auto board = scene.add<Board>(scene.stage);
    scene.add<Quad>(*board, 10, 10);
    scene.add<Quad>(*board, 10, 10)->setPosition(90, 90);
    EXPECT_EQ(scene.stage.hitTest({50, 50}), board.get());
}

TEST_F(Touches, AnErrorInAListenerStopsNeitherTheFrameNorLaterTouches) {
    std::string reported;
    setErrorHook([&](const UncaughtError& error) { reported += error.text; });
    const auto failing = left->listen("touch", [](Event&) { throw std::runtime_error("broken"); });
    const int frames = scene.layer->frames();
    EXPECT_EQ(after(TouchPhase::began, {50, 50}), "left:began ");
    EXPECT_EQ(reported, "broken");
    EXPECT_EQ(scene.layer->frames(), frames + 1);
    left->unlisten(failing);
    EXPECT_EQ(after(TouchPhase::ended, {50, 50}), "left:ended ");
    setErrorHook({});
}

// A panel above a scene, each on a layer of its own; both get every touch.
TEST_F(Touches, ReachBothLayersButOnlyOneThatIsStepped) {
    const auto lower = make<Layer>(*scene.surface, scene.clock, scene.layer->viewport(), 768, 1024);
    lower->start();
    note(lower->stage(), "scene");
    const auto turn = [&](TouchPhase phase, bool showsScene) {
        scene.clock.advance(16);
        for (Layer* const layer : {lower.get(), scene.layer.get()})
            layer->point({.id = 0, .phase = phase, .pixels = {50, 50}});
        if (showsScene)
            lower->step(0.016);
        scene.layer->step(0.016);
        return hearing();
    };
    EXPECT_EQ(turn(TouchPhase::began, true), "scene:began left:began ");
    EXPECT_EQ(turn(TouchPhase::ended, true), "scene:ended left:ended ");

    // The tap that closes a level is none on the scene that comes back.
    EXPECT_EQ(turn(TouchPhase::began, false), "left:began ");
    EXPECT_EQ(turn(TouchPhase::moved, false), "");
    EXPECT_EQ(turn(TouchPhase::ended, true), "left:ended ");

    // One that began on the scene and ended while it stood still is taken away.
    EXPECT_EQ(turn(TouchPhase::began, true), "scene:began left:began ");
    EXPECT_EQ(turn(TouchPhase::ended, false), "left:ended ");
    EXPECT_EQ(turn(TouchPhase::began, true), "scene:gone scene:began left:began ");
}

} // namespace
} // namespace olvara

#include "tests/platform/display/Scene.h"

#include "platform/display/FrameClip.h"
#include "platform/display/Quad.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

TEST(Layer, AStepDoesTouchesFramesAndAnimationsInThatOrder) {
    Scene scene;
    const auto quad = scene.add<Quad>(scene.stage, 10, 10);
    std::string order;
    quad->listen("touch", [&](Event&) { order += "touch "; });
    quad->listen("enterFrame", [&](Event& event) { order += static_cast<FrameEvent&>(event).seconds > 0 ? "frame " : "?"; });
    scene.layer->animate(quad, [&](double) { order += "animation "; });
    scene.touch(TouchPhase::began, {5, 5});
    scene.run();
    EXPECT_EQ(std::exchange(order, {}), "touch frame animation ");

    scene.layer->stop(); // everything stands still
    scene.run(1);
    EXPECT_EQ(order, "");
}

TEST(Layer, FramesAreHeardOnTheStageOnly) {
    Scene scene;
    const auto panel = make<Container>(), part = scene.add<Container>(*panel);
    int frames = 0;
    const auto listener = part->listen("enterFrame", [&](Event&) { ++frames; });
    const auto framesIn = [&](auto change) {
        change();
        scene.run();
        return std::exchange(frames, 0);
    };
    EXPECT_EQ(framesIn([] {}), 0);
    EXPECT_EQ(framesIn([&] { scene.stage.addChild(panel); }), 1);
    EXPECT_EQ(framesIn([&] { panel->removeFromParent(); }), 0);
    EXPECT_EQ(framesIn([&] { scene.stage.addChild(panel); }), 1);
    EXPECT_EQ(framesIn([&] { part->unlisten(listener); }), 0);
    EXPECT_EQ(framesIn([&] { part->listen("enterFrame", [&](Event&) { part->dispose(), ++frames; }); }), 1);
    EXPECT_EQ(framesIn([] {}), 0);
}

TEST(Layer, AnimationsMayStopThemselvesAndDisposedOnesEnd) {
    Scene scene;
    std::string moved;
    const auto a = make<Quad>(1, 1), b = make<Quad>(1, 1), c = make<Quad>(1, 1);
    scene.layer->animate(a, [&](double) {
        moved += "a";
        scene.layer->stopAnimating(a.get());
        scene.layer->stopAnimating(b.get());
        scene.layer->animate(c, [&](double) { moved += "c"; });
    });
    scene.layer->animate(b, [&](double) { moved += "b"; });
    scene.run();
    EXPECT_EQ(moved, "a");
    scene.run();
    EXPECT_EQ(moved, "ac");
    c->dispose();
    scene.run();
    EXPECT_FALSE(scene.layer->isAnimated(c.get()));
    EXPECT_EQ(moved, "ac");
}

TEST(FrameClip, PlaysLoopsAndHoldsItsLastFrame) {
    Scene scene;
    std::vector<Ref<Texture>> pictures;
    for (int i = 0; i < 4; ++i)
        pictures.push_back(scene.texture(10, 10));
    const auto clip = make<FrameClip>(pictures, 10);
    int completed = 0;
    clip->listen("complete", [&](Event&) { ++completed; });

    scene.run(1); // on no clock
    EXPECT_EQ(clip->frame(), 0);
    scene.layer->animate(clip, [clip = clip.get()](double seconds) { clip->advance(seconds); });
    scene.run(0.55); // five frames further, over the end
    EXPECT_EQ(clip->frame(), 1);
    EXPECT_EQ(clip->texture(), pictures[1]);

    clip->setLoop(false);
    scene.run(1);
    EXPECT_EQ(clip->frame(), 3);
    EXPECT_EQ(completed, 1);

    clip->setFrame(0);
    clip->setRate(20);
    scene.run(0.12);
    EXPECT_EQ(clip->frame(), 2);
    clip->setBackwards(true);
    scene.run(1);
    EXPECT_EQ(clip->frame(), 0);
    EXPECT_EQ(completed, 2);
    clip->stop();
    EXPECT_EQ(clip->frame(), 3); // where it starts when it runs backwards
}

} // namespace
} // namespace olvara

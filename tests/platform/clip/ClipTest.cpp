#include "platform/clip/Clip.h"
#include "platform/base/Log.h"
#include "platform/clip/ClipLoader.h"
#include "platform/value/DecodeError.h"
#include "tests/platform/Zip.h"
#include "tests/platform/display/Scene.h"
#include "tests/platform/graphics/PackedPictures.h"

#include <gtest/gtest.h>

#include <string>
#include <thread>

namespace olvara {
namespace {

// A fish of 10 frames: "idle" (1 to 6) swims right by 10 units a frame, "remove" (7 to 9) stands, "blink" is one frame.
// Its bubble is there on frames 3 and 4 only, its nested eye turns for ever, its label waits for words.
const std::string kFish = R"({"version": 1, "frameRate": 30,
  "pictures": {"body": {PLACE, "w": 20, "h": 10, "scale": 2, "pivotX": 5, "pivotY": 2.5}},
  "timelines": [
    {"name": "Fish", "linkage": "rootTimeline", "x": -50, "y": -40, "width": 100, "height": 80, "frames": 10,
     "labels": [{"name": "idle", "first": 1, "last": 6}, {"name": "remove", "first": 7, "last": 9}, {"name": "blink", "first": 10, "last": 10}],
     "layers": [
       {"name": "body", "picture": "body", "keys": [{"f": 1, "x": 0, "y": 20}, {"f": 6, "x": 50, "e": "hold"}, {"f": 7, "x": 7}]},
       {"name": "bubble", "clip": "Bubble", "spans": [[3, 4]], "keys": [{"f": 1}]},
       {"name": "eye", "clip": "Eye", "keys": [{"f": 1, "x": 4}]},
       {"name": "words", "text": {"font": "F", "size": 10, "color": "#FF0000", "width": 30, "height": 12, "align": "left"}, "keys": [{"f": 1}]}]},
    {"name": "Bubble", "linkage": "nested", "width": 5, "height": 5, "frames": 50, "layers": []},
    {"name": "Eye", "linkage": "nested", "width": 5, "height": 5, "frames": 50, "labels": [{"name": "shut", "first": 5, "last": 6}], "layers": []}]})";

// PLACE in the description stands for where the one picture lies.
Bytes fileOf(std::string description) {
    PackedPictures packer;
    const PackedPicture picture = packer.add(20, 10, 0xFF0000);
    if (const std::size_t at = description.find("PLACE"); at != std::string::npos)
        description.replace(at, 5,
                            "\"at\": " + std::to_string(picture.at) + ", \"reduced\": " + std::to_string(picture.reducedLength) +
                                ", \"length\": " + std::to_string(picture.length));
    return zipOf({{"bundle.json", description}, {"pictures", std::string(packer.file.begin(), packer.file.end())}});
}

class ClipTest : public testing::Test {
protected:
    Ref<Clip> clipOf(std::string_view timeline, Ref<ClipBundle> from) {
        const auto clip = scene.add<Clip>(scene.stage, std::move(from), timeline, "rootTimeline", scene.fonts);
        clip->listen("sequenceEnd", [this](Event& event) { ends += dynamic_cast<ClipEvent&>(event).sequence + ";"; });
        return clip;
    }
    void frames(double count) { scene.run(count / Clip::kFramesPerSecond); }

    Scene scene;
    Ref<ClipBundle> bundle = ClipBundle::decode(*scene.surface, "Fish", fileOf(kFish));
    Ref<Clip> fish = clipOf("Fish", bundle);
    std::string ends;
};

TEST_F(ClipTest, PlaysSequencesInRoundsAndTellsEachEndWhileTheLastFrameShows) {
    int frameAtEnd = 0;
    fish->listen("sequenceEnd", [&](Event&) { frameAtEnd = fish->frame(); });
    EXPECT_TRUE(fish->playSequence("idle"));
    frames(4);
    EXPECT_EQ(fish->frame(), 5);
    EXPECT_EQ(ends, "");
    frames(1);
    EXPECT_EQ(ends, "idle;");
    EXPECT_EQ(frameAtEnd, 6);
    frames(3);
    EXPECT_EQ(fish->frame(), 3);
    frames(3);
    EXPECT_EQ(ends, "idle;idle;");

    fish->setLoop(false);
    fish->playSequence("remove");
    frames(30);
    EXPECT_EQ(ends, "idle;idle;remove;");
    EXPECT_EQ(fish->frame(), 9);
    EXPECT_TRUE(fish->standing());
    EXPECT_EQ(fish->sequence(), "remove");
}

TEST_F(ClipTest, WithoutASequenceTheWholeTimelinePlays) {
    frames(9);
    EXPECT_EQ(ends, ";");
    EXPECT_EQ(fish->frame(), 10);
    fish->playSequence("blink");
    frames(1);
    EXPECT_EQ(ends, ";blink;");
}

TEST_F(ClipTest, AListenerMayJumpOrDispose) {
    fish->listen("sequenceEnd", [&](Event&) {
        if (fish->sequence() == "idle")
            fish->goToAndStop("remove");
        else
            fish->dispose();
    });
    fish->playSequence("idle");
    frames(7);
    EXPECT_EQ(fish->frame(), 7);
    fish->play();
    frames(20);
    EXPECT_EQ(ends, "idle;remove;");
    EXPECT_TRUE(fish->disposed());
}

TEST_F(ClipTest, StandsStillOffTheStageAndOnALayerThatIsNotStepped) {
    scene.layer->stop();
    frames(3);
    EXPECT_EQ(fish->frame(), 1);
    scene.layer->start();
    fish->removeFromParent();
    frames(3);
    EXPECT_EQ(fish->frame(), 1);
    EXPECT_EQ(fish->bounds(), (Rectangle{-50, -40, 100, 80}));
}

TEST_F(ClipTest, FramesAreClampedAndPartsMoveByTheirKeys) {
    fish->goToAndStop(99);
    EXPECT_EQ(fish->frame(), 10);
    fish->goToAndStop(-3);
    EXPECT_EQ(fish->frame(), 1);
    fish->goToAndStop(4);
    EXPECT_EQ(fish->hitTest({34, 21}), fish.get()); // the body stands around 30, 20
    EXPECT_EQ(fish->hitTest({24, 21}), nullptr);
    fish->goToAndStop(8);
    EXPECT_EQ(fish->hitTest({7, 21}), fish.get());
}

TEST_F(ClipTest, NestedThingsAreFoundByNameAndRunUntilTheProgramTakesThemOver) {
    const auto eye = fish->nestedClip("eye"), bubble = fish->nestedClip("bubble");
    fish->nestedText("words")->setText("blub");
    EXPECT_FALSE(fish->nestedClip("words"));
    frames(6);
    EXPECT_EQ(eye->frame(), 7);
    EXPECT_EQ(bubble->frame(), 3); // it was hidden on the other frames

    fish->stop();
    frames(2);
    EXPECT_EQ(eye->frame(), 7);
    fish->play();
    eye->setLoop(false);
    eye->playSequence("shut");
    frames(10);
    fish->playSequence("idle");
    EXPECT_TRUE(eye->standing());
    EXPECT_EQ(eye->frame(), 6);
}

TEST_F(ClipTest, AnUnknownSequenceIsRefusedAndItsEndComesOnceOnTheNextFrame) {
    std::string log;
    sendLogTo([&](std::string_view line) { log += line; });
    fish->playSequence("idle");
    frames(1);
    EXPECT_FALSE(fish->playSequence("sing"));
    EXPECT_NE(log.find("sing"), std::string::npos);
    EXPECT_EQ(fish->sequence(), "idle");
    frames(2);
    EXPECT_EQ(ends, "sing;");
    EXPECT_EQ(fish->frame(), 4);

    fish->stop();
    for (const auto& missing : {clipOf("Whale", bundle), clipOf("Fish", nullptr)}) {
        ends.clear();
        frames(2);
        EXPECT_EQ(ends, "");
        missing->setLoop(false);
        missing->playSequence("remove");
        EXPECT_EQ(ends, "");
        frames(1);
        EXPECT_EQ(ends, "remove;");
        frames(3);
        missing->playSequence("remove");
        missing->stop(); // nobody waits any more
        frames(3);
        EXPECT_EQ(ends, "remove;");
    }
    sendLogTo({});
}

TEST(ClipBundle, FindsTimelinesByNameAndLinkage) {
    Scene scene;
    const auto bundle = ClipBundle::decode(*scene.surface, "Fish", fileOf(kFish));
    EXPECT_TRUE(bundle->has("Fish"));
    EXPECT_TRUE(bundle->has("Fish", "rootTimeline"));
    EXPECT_FALSE(bundle->has("Eye", "rootTimeline"));
}

TEST(ClipBundle, RefusesDamagedFilesWithAMessage) {
    const auto replaced = [](std::string_view what, std::string_view by) {
        std::string text = kFish;
        return text.replace(text.find(what), what.size(), by);
    };
    const std::string broken[] = {
        "",
        "{",
        replaced("\"w\": 20", "\"w\": 20000"),                     // wider than any
        replaced("PLACE", R"("at": 16, "reduced": 10, "length": 9999)"), // beyond the file
        replaced("\"picture\": \"body\"", "\"picture\": \"tail\""), // unknown picture
        replaced("\"clip\": \"Eye\"", "\"clip\": \"Ear\""),
        replaced("\"frames\": 10", "\"frames\": 0"),
        replaced("\"last\": 6", "\"last\": 60"),
        replaced("\"f\": 6", "\"f\": 1"),       // keys out of order
        replaced("\"hold\"", "\"wobble\""),     // unknown ease
        replaced("\"keys\": [{\"f\": 1}]", "\"keys\": []"),
        replaced("\"frames\": 50, \"layers\": []",
                 R"("frames": 50, "layers": [{"name": "x", "clip": "Bubble", "keys": [{"f": 1}]}])"), // itself
    };
    Scene scene;
    for (const std::string& description : broken)
        EXPECT_THROW(ClipBundle::decode(*scene.surface, "Fish", fileOf(description)), DecodeError) << description;
    EXPECT_THROW(ClipBundle::decode(*scene.surface, "Fish", {}), DecodeError);
}

TEST(ClipLoader, HandsBundlesOverInALaterTurnAndInTheirOrder) {
    Scene scene;
    ClipLoader loader(*scene.surface);
    std::string told;
    const auto tell = [&](const Ref<ClipBundle>& bundle, const std::string& error) {
        told += bundle ? bundle->name + " " : error.empty() ? "? " : "error ";
    };
    loader.load("first", fileOf(kFish), tell);
    loader.load("second", {}, tell);
    loader.load("third", fileOf(kFish), tell);
    EXPECT_EQ(told, "");
    while (loader.loading()) {
        loader.deliver();
        std::this_thread::yield();
    }
    EXPECT_EQ(told, "first error third ");
}

} // namespace
} // namespace olvara

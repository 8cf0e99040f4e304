#pragma once

#include "core/managers/SoundsManager.h"
#include "core/utils/AlignUtil.h"
#include "platform/display/Image.h"
#include "platform/display/Layer.h"
#include "tests/ProjectFile.h"
#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

namespace olvara {

// A stage with views on it, touched by one finger. A unit is a pixel.
class ViewTest : public testing::Test {
protected:
    ViewTest() {
        layer->start();
        AlignUtil::STAGE_WIDTH = kWidth;
        AlignUtil::STAGE_HEIGHT = kHeight;
    }

    // Each is followed by a frame.
    void press(Point at) { touch(TouchPhase::began, at); }
    void drag(Point to) { touch(TouchPhase::moved, to); }
    void letGo(Point at) { touch(TouchPhase::ended, at); }
    void hover(Point at) { touch(TouchPhase::hover, at); }
    void press(const Ref<DisplayObject>& object) { press(middleOf(object)); }
    void letGo(const Ref<DisplayObject>& object) { letGo(middleOf(object)); }
    void tap(const Ref<DisplayObject>& object) {
        press(object);
        letGo(object);
    }
    void run(double seconds) { test.run(seconds); }

    static Point middleOf(const Ref<DisplayObject>& object) { return object->boundsIn(nullptr).centre(); }

    Ref<Texture> texture(int width, int height) {
        const auto page = make<TexturePage>(test.application.surface(), make<Picture>(width, height));
        return make<Texture>(page, "", Rectangle{0, 0, static_cast<double>(width), static_cast<double>(height)});
    }

    // A manager with a short sound for each id.
    static Ref<SoundsManager> soundsWith(const std::vector<std::string>& ids) {
        const auto tone = projectFile("tests/platform/sound/tone.mp3");
        const auto sounds = make<SoundsManager>();
        for (const std::string& id : ids)
            sounds->loadSound(id, tone.string());
        return sounds;
    }

    static constexpr int kWidth = 768, kHeight = 1024;
    TestApplication test{sized()};
    Ref<Layer> layer = test.application.addLayer({0, 0, kWidth, kHeight}, kWidth, kHeight);
    Stage& stage = layer->stage();

private:
    static ApplicationSettings sized() {
        ApplicationSettings settings;
        settings.width = kWidth;
        settings.height = kHeight;
        return settings;
    }
    void touch(TouchPhase phase, Point at) {
        test.application.point({.id = 1, .phase = phase, .pixels = at});
        run(1.0 / 60);
    }
};

} // namespace olvara

#pragma once

#include "core/managers/AssetsManager.h"
#include "core/utils/AlignUtil.h"
#include "platform/display/Layer.h"
#include "platform/files/Files.h"
#include "tests/platform/Zip.h"
#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

namespace olvara {

// A stage, and a package with animation bundles on it.
class ClipScene : public testing::Test {
protected:
    ClipScene() {
        layer->start();
        AlignUtil::STAGE_WIDTH = kWidth;
        AlignUtil::STAGE_HEIGHT = kHeight;
        addBundle("Loading", R"({"name": "show", "first": 1, "last": 12}, {"name": "loading", "first": 13, "last": 42},
                                {"name": "hide", "first": 43, "last": 57})",
                  57);
    }

    // With one clip of its own name and those sequences.
    void addBundle(const std::string& name, const std::string& labels, int frames) {
        const std::string description = R"({"version": 1, "frameRate": 30, "pictures": {}, "timelines": [{"name": ")" + name +
                                        R"(", "linkage": "rootTimeline", "width": 10, "height": 10, "frames": )" + std::to_string(frames) +
                                        R"(, "labels": [)" + labels + R"(], "layers": []}]})";
        Folder(test.folder / "package").write("assets/graphics/mobile/clips/" + name + ".zip", zipOf({{"bundle.json", description}}));
    }

    static constexpr int kWidth = 768, kHeight = 1024;
    TestApplication test;
    Ref<Layer> layer = test.application.addLayer({0, 0, kWidth, kHeight}, kWidth, kHeight);
    Ref<AssetsManager> assets = make<AssetsManager>();
};

} // namespace olvara

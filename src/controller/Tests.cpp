#include "controller/Tests.h"

#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/Tunables.h"
#include "core/managers/SoundsMap.h"
#include "core/utils/StringUtil.h"
#include "platform/application/NativeStage.h"
#include "platform/base/Random.h"
#include "platform/graphics/Surface.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr int kFirstTestFish = 26;
constexpr const char* kMissingFish = "fish38";

double somewhere(double most) { return (Runtime::application().lookRandom().next() * 2 - 1) * most; }

} // namespace

Tests::Tests() {
    SetupMap::BUILD_VERSION = "v7.0.120";
    if (!ENABLE_TESTS)
        return;
    SetupMap::BUILD_VERSION = "test 08";
    Tunables::set("TutorialsModel.TUTORIAL_LEVELS_RESTRICTED", Value::list());
    Tunables::set("TutorialsModel.TUTORIALS_ENABLED", true);

    jumpIntoOlvara = fbConnected = jumpIntoLevel == 0;
    infiniteLives = allowEveryLevel = allowEveryOlvara = allowEveryBooster = allowEveryHelper = allowEveryStoreItem = true;
    extraMoney = showItemNames = disableMusic = disableSounds = true;
    SoundsMap::disableMusic = disableMusic;
    SoundsMap::disableSounds = disableSounds;

    // Any key loses the pictures on the graphics card, as a phone in the background may.
    Runtime::application().nativeStage().listen("keyDown", this, [](Event&) { Runtime::application().surface().drop(); });
}

void Tests::addTestOlvaraItems(SceneId olvara, const std::function<int(const std::string&)>& numberInStore,
                               const std::function<void(const Value&)>& addItem) const {
    if (!ENABLE_TESTS)
        return;
    const auto typeOf = [&](const std::string& category, int index, int first) {
        return category + StringUtil::getDigitString(index % std::max(1, numberInStore(category)) + first, 2);
    };
    for (int i = 0; i < testFishCount; ++i)
        if (const std::string type = typeOf("fish", i, kFirstTestFish); type != kMissingFish)
            addItem(Value::object({{"category", "fish"}, {"type", type}, {"olvara", olvara}}));
    for (int i = 0; i < testDecorationsCount; ++i)
        addItem(Value::object({{"category", "decoration"},
                               {"type", typeOf("decoration", i, 1)},
                               {"olvara", olvara},
                               {"x", somewhere(760)},
                               {"y", somewhere(340)},
                               {"scale", 1}}));
    for (int i = 0; i < testPlantCount; ++i)
        addItem(Value::object({{"category", "plant"},
                               {"type", typeOf("plant", i, 1)},
                               {"olvara", olvara},
                               {"x", somewhere(960)},
                               {"y", somewhere(540)},
                               {"scale", 1},
                               {"flip", 1}}));
}

} // namespace olvara

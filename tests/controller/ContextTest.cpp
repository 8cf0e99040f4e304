#include "controller/SetupMap.h"
#include "controller/Tests.h"
#include "core/managers/PopUpManager.h"
#include "core/managers/StorageManager.h"
#include "core/ui/ToolTip.h"
#include "core/ui/TweenedTextField.h"
#include "events/TutorialEvent.h"
#include "platform/services/StandInServices.h"
#include "tests/support/TestShell.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

StandInServices& services(TestShell& shell) { return dynamic_cast<StandInServices&>(shell.test.application.services()); }

TEST(Context, NamesAServiceThatIsMissing) {
    const TestShell shell;
    try {
        Context::gameModel();
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_STREQ(error.what(), "the game has no GameModel");
    }
}

TEST(Context, MakesEveryServiceOnceInItsOrderAndLetsGoBackwards) {
    std::vector<std::string> story;
    struct Told : Counted {
        Told(std::vector<std::string>& story, std::string name) : story(story), name(std::move(name)) { story.push_back(this->name); }
        ~Told() override { story.push_back("end of " + name); }
        std::vector<std::string>& story;
        const std::string name;
    };
    struct Later : Told {
        using Told::Told;
    };
    {
        TestShell shell({}, [&] {
            Context::addService(kDealsModel + 2, [&] { Context::provide<Later>(make<Later>(story, "later")); });
            Context::addService(kDealsModel + 1, [&] {
                EXPECT_TRUE(Context::hasInstance());
                Context::dispatcher(); // those who are made may listen already
                Context::provide<Told>(make<Told>(story, "sooner"));
            });
        });
        EXPECT_TRUE(Context::has<Told>());
    }
    EXPECT_EQ(story, (std::vector<std::string>{"sooner", "later", "end of later", "end of sooner"}));
    EXPECT_FALSE(Context::hasInstance());
    EXPECT_FALSE(Context::has<Told>());
    Context::addService(kDealsModel + 1, [] {});
    Context::addService(kDealsModel + 2, [] {});
}

TEST(Context, TellsGuestsByIdNameAndTheLastInitCall) {
    TestShell shell;
    const auto isGuest = [](const std::string& id, const char* username = "") {
        Context::account().setFacebookId(id);
        Value state = Context::storageManager().userData();
        state.set("userData", Value::object({{"username", username}}));
        return Context::isRegisteredGuest();
    };
    EXPECT_TRUE(isGuest("9000000001"));
    EXPECT_FALSE(isGuest("90000000012"));
    EXPECT_TRUE(isGuest("90000000012", "GUEST_17"));
    EXPECT_FALSE(isGuest(""));
    EXPECT_FALSE(isGuest("100000000099", "Robin"));
    Context::guestFlag = true;
    EXPECT_TRUE(Context::isRegisteredGuest());

    Context::registerEnvironment(Context::WEB_ENVIRONMENT);
    EXPECT_FALSE(Context::isRegisteredGuest());
}

TEST(Context, IsOnlineAsFarAsThePhoneAndTheDevelopersSay) {
    TestShell shell;
    EXPECT_TRUE(Context::isOnline());
    EXPECT_FALSE(Context::isFBConnected());
    Context::account().setToken("token");
    EXPECT_TRUE(Context::isFBConnected());

    Context::tests().forceOffline = true;
    EXPECT_FALSE(Context::isOnline());
    EXPECT_FALSE(Context::isFBConnected());
    Context::tests().fbConnected = true;
    EXPECT_TRUE(Context::isFBConnected());

    Context::tests().forceOffline = false;
    services(shell).choose("network", "off");
    EXPECT_FALSE(Context::isOnline());
}

TEST(Context, KeepsTheNotchOfNewPhonesClear) {
    TestShell shell;
    const std::pair<const char*, int> phones[] = {{"iphone x", 70},   {"iphone10,3", 70}, {"iphone14,5", 70}, {"iphone 8", 0},
                                                  {"ipad pro 11", 0}, {"sm-g990b", 0},    {"unknown", 0}};
    for (const auto& [phone, notch] : phones) {
        SetupMap::PHONE_NAME = phone;
        EXPECT_EQ(Context::notchAdjustment(), notch) << phone;
    }
}

TEST(Context, AFullScreenThatStaysAsItIsStillEndsTutorials) {
    TestShell shell;
    int closed = 0;
    Context::dispatcher().listen(TutorialEvent::CLOSE_TUTORIAL, [&](Event&) { ++closed; });
    Context::setFullscreen(false);
    EXPECT_EQ(closed, 1);
}

TEST(SetupMap, TunesTheLibraryForThisGame) {
    {
        TestShell phone;
        EXPECT_EQ(TweenedTextField::FIXED_TWEEN_DURATION, 0.7);
        EXPECT_EQ(PopUpManager::BACKGROUND_SCREEN_ALPHA, 0.55);
        EXPECT_EQ(ToolTip::DEFAULT_PADDING, 20);
        EXPECT_EQ(SetupMap::BUILD_VERSION, "v7.0.120");
    }
    TestShell web({}, {}, Context::WEB_ENVIRONMENT);
    EXPECT_EQ(ToolTip::DEFAULT_PADDING, 10);
}

TEST(SetupMap, NamesThePicturesOfThisGame) {
    TestShell shell;
    const SetupMap& setup = Context::setupMap();
    const AtlasDescriptor atlas = setup.prepareAtlases({"game1"}).front();
    EXPECT_EQ(atlas.name, "game1");
    EXPECT_EQ(atlas.texture, "/assets/graphics/mobile/game1.png");
    EXPECT_EQ(atlas.xml, "/assets/graphics/mobile/game1.xml");
    EXPECT_EQ(setup.getGameBackground(1), "/assets/graphics/mobile/backgrounds/back1.jpg");
    EXPECT_EQ(setup.externalGameBackgrounds().size(), 12u);
    EXPECT_EQ(setup.externalGameBackgrounds().back(), "backgrounds/back13.jpg");
    EXPECT_FALSE(SetupMap::getDustParticlesByColor(0));
    EXPECT_TRUE(SetupMap::getDustParticlesByColor(6));
    EXPECT_FALSE(SetupMap::getDustParticlesByColor(7));
}

TEST(SetupMap, KeepsWhatThePhoneSaysAboutItsIdentifier) {
    TestShell shell;
    for (const auto& [answer, identifier] : {std::pair("denied", ""), std::pair("authorised", "00000000-0000-4000-8000-000000000001")}) {
        services(shell).choose("trackingConsent", answer);
        int agreed = 0, refused = 0;
        SetupMap::authoriseIDFA([&] { ++agreed; }, [&] { ++refused; });
        shell.run(0.1);
        EXPECT_EQ(SetupMap::IDFA_STATUS, answer);
        EXPECT_EQ(SetupMap::IDFA_ADID, identifier);
        EXPECT_EQ(agreed + refused, 1);
        EXPECT_EQ(agreed, *identifier != 0);
    }
}

TEST(Tests, AddFishToTheSceneButTheOneThatIsMissing) {
    TestShell shell;
    Context::tests().testFishCount = 20;
    Tests::ENABLE_TESTS = true;
    std::vector<std::string> types;
    Context::tests().addTestOlvaraItems(
        SceneId(1), [](const std::string&) { return 13; }, [&](const Value& item) { types.push_back(item["type"].toText()); });
    Tests::ENABLE_TESTS = false;
    ASSERT_EQ(types.size(), 19u);
    EXPECT_EQ(types.front(), "fish26");
    EXPECT_EQ(types[12], "fish26");
    EXPECT_EQ(types.back(), "fish32");
}

} // namespace
} // namespace olvara

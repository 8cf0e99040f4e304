#include "view/panels/LocalesPanel.h"
#include "core/managers/SoundsMap.h"
#include "events/UserEvent.h"
#include "tests/view/FrontScene.h"

namespace olvara {
namespace {

class LocalesPanelTest : public FrontScene {
protected:
    static std::string chosen() {
        std::string languages;
        for (const std::string& locale : LocalesPanel::SUPPORTED_LOCALES)
            if (find<Button>("LocaleItem." + locale + ".selectedButton")->isSelected())
                languages += locale + " ";
        return languages;
    }
    static Value fromStart() { return Value::object({{"fromStartScreen", true}}); }
};

TEST_F(LocalesPanelTest, BeginsWithTheLanguageInForceOrWithTheFirstOne) {
    const std::tuple<const char*, bool, const char*> cases[] = {
        {"de", false, "de "}, {"de", true, "en "}, {"nb", false, "nb "}, {"xx", false, ""}};
    for (const auto& [locale, isFromStart, expected] : cases) {
        Context::langManager().setLocale(locale);
        open("localesPanel", isFromStart ? fromStart() : Value());
        EXPECT_EQ(chosen(), expected) << locale;
        Context::popUpManager().closeAllPanels();
        run(1);
    }
}

TEST_F(LocalesPanelTest, ATouchOnARowOrItsBoxChoosesTheLanguageOfTheWholeGame) {
    int changes = 0;
    Context::dispatcher().listen(UserEvent::LOCALE_CHANGE, [&](Event&) { ++changes; });
    open("localesPanel");
    tap("LocaleItem.es.selectedButton");
    EXPECT_EQ(chosen(), "es ");
    tap("LocaleItem.fr");
    EXPECT_EQ(chosen(), "fr ");
    tap("LocaleItem.fr.selectedButton");
    EXPECT_EQ(chosen(), "fr ");
    tap("LocalesPanel.selectButton");
    wait();
    EXPECT_EQ(Context::langManager().locale(), "fr");
    EXPECT_EQ(changes, 1);
    EXPECT_THAT(newCalls(), testing::ElementsAre(R"(/changeLocale {"isGuest":"true","lang_code":"fr","uid":"9000000001"})"));
    EXPECT_EQ(screens, "");

    run(1);
    open("localesPanel");
    tap("LocalesPanel.selectButton");
    wait();
    EXPECT_EQ(changes, 1) << "the same language";
    EXPECT_EQ(newCalls().size(), 1u) << "the server is told all the same";
}

TEST_F(LocalesPanelTest, TheFirstLevelFollowsOnlyForANewGuestWhoComesFromTheStart) {
    struct Case {
        bool isGuest, isFirstRun, isFromStart;
        const char* screens;
    };
    for (const Case& one : {Case{false, true, true, ""},
                            {true, false, true, ""},
                            {true, true, false, ""},
                            {true, true, true, "gameScreen1 "}}) { // last: what can't be had is asked for again
        screens.clear();
        Context::account().setFacebookId(one.isGuest ? "9000000001" : "100000000099");
        SetupMap::FIRST_RUN = one.isFirstRun;
        SoundsMap::gameSoundsCacheLoading = false;
        open("localesPanel", one.isFromStart ? fromStart() : Value());
        tap("LocalesPanel.closeButton");
        Context::popUpManager().closeAllPanels();
        run(1);
        EXPECT_EQ(screens, one.screens);
        EXPECT_EQ(SoundsMap::gameSoundsCacheLoading, !screens.empty()) << "the level's first move is to be heard";
    }
    SoundsMap::gameSoundsCacheLoading = false;
}

} // namespace
} // namespace olvara

#include "core/ui/Button.h"

#include "core/ui/RadioGroup.h"
#include "platform/graphics/Filter.h"
#include "tests/core/ViewTest.h"

#include <gmock/gmock.h>

namespace olvara {
namespace {

using testing::ElementsAre;

class ButtonTest : public ViewTest {
protected:
    Ref<Button> add(const Ref<Button>& button) {
        stage.addChild(button);
        button->setPosition(100, 100);
        button->listen("change", [this](Event&) { heard.push_back("change"); });
        button->listen("triggered", [this](Event&) { heard.push_back("triggered"); });
        button->action = [this] { heard.push_back("action"); };
        return button;
    }
    std::vector<std::string> takeHeard() { return std::exchange(heard, {}); }
    static bool shines(const Ref<Button>& button) { return button->container()->filter().get() != nullptr; }
    static const Texture* skinOf(const Ref<Button>& button) { return as<Image>(button->container()->childAt(0))->texture().get(); }

    std::vector<std::string> heard;
    const Ref<Texture> skin = texture(120, 40), otherSkin = texture(120, 40);
};

TEST_F(ButtonTest, APressShowsAtOnceAndActsOnRelease) {
    const auto button = add(Button::createButton(skin));
    press(button);
    EXPECT_EQ(button->currentState(), Button::DOWN_STATE);
    EXPECT_TRUE(shines(button));
    EXPECT_EQ(button->container()->y(), 1);
    EXPECT_EQ(button->y(), 100) << "only the content moves";
    EXPECT_THAT(takeHeard(), ElementsAre());

    letGo({500, 500}); // wherever the finger is by now
    EXPECT_THAT(takeHeard(), ElementsAre("action", "triggered"));
    EXPECT_EQ(button->currentState(), Button::UP_STATE);
    EXPECT_FALSE(shines(button));
    EXPECT_EQ(button->container()->y(), 0);
}

TEST_F(ButtonTest, ADraggedFingerEndsThePressOnlyWhereAsked) {
    const auto toggle = add(Button::createToggleButton(skin, otherSkin));
    for (const bool keeps : {true, false}) {
        toggle->keepDownOnRollOut = keeps;
        press(toggle);
        drag({100 - 49, 120});
        EXPECT_EQ(toggle->currentState(), Button::DOWN_STATE) << "near enough";
        drag({100 - 51, 120});
        EXPECT_EQ(toggle->currentState(), keeps ? Button::DOWN_STATE : Button::UP_STATE);
        letGo({100 - 51, 120});
        EXPECT_EQ(toggle->isSelected(), keeps);
        toggle->setSelected(false);
    }
}

TEST_F(ButtonTest, AToggleFlipsBeforeItActs) {
    const auto toggle = add(Button::createToggleButton(skin, otherSkin));
    EXPECT_EQ(skinOf(toggle), skin.get());
    tap(toggle);
    EXPECT_TRUE(toggle->isSelected());
    EXPECT_EQ(toggle->currentState(), Button::SELECTED_UP_STATE);
    EXPECT_EQ(skinOf(toggle), otherSkin.get());
    EXPECT_THAT(takeHeard(), ElementsAre("change", "action", "triggered"));

    toggle->setSelected(false);
    EXPECT_THAT(takeHeard(), ElementsAre()) << "silently";
    toggle->setSelectedAndTell(true);
    EXPECT_THAT(takeHeard(), ElementsAre("change"));
}

TEST_F(ButtonTest, ADisabledOneIsPaleAndOnlyItsRawTouchHears) {
    const auto button = add(Button::createButton(skin));
    int rawTouches = 0;
    button->rawTouch = [&](const TouchEvent&, Button&) { ++rawTouches; };
    button->setEnabled(false);
    EXPECT_EQ(button->container()->alpha(), 0.5);
    tap(button);
    EXPECT_THAT(takeHeard(), ElementsAre());
    EXPECT_EQ(rawTouches, 2);
    button->setEnabled(true);
    EXPECT_EQ(button->container()->alpha(), 1);
}

TEST_F(ButtonTest, APressThatShowedATooltipDoesNothingElse) {
    const auto toggle = add(Button::createToggleButton(skin, otherSkin));
    press(toggle);
    toggle->blockByTooltip();
    letGo(toggle);
    EXPECT_THAT(takeHeard(), ElementsAre("change"));
    tap(toggle);
    EXPECT_THAT(takeHeard(), ElementsAre("change", "action", "triggered"));
}

TEST_F(ButtonTest, APressIsHeardUnlessItIsSilenced) {
    const auto sounds = soundsWith({"buttonSound"});
    Button::DEFAULT_SOUNDS_MANAGER = sounds;
    const auto button = add(Button::createButton(skin));
    press(button);
    EXPECT_TRUE(sounds->isPlaying("buttonSound"));
    letGo(button);
    sounds->stopAllSounds();
    button->sound.clear();
    press(button);
    EXPECT_FALSE(sounds->isPlaying("buttonSound"));
}

TEST_F(ButtonTest, ItMayGoInItsOwnAction) {
    auto button = add(Button::createButton(skin));
    const Weak<Button> watched(button);
    button->action = [&] { std::exchange(button, nullptr)->removeFromParent(true); };
    tap(button);
    EXPECT_FALSE(watched);
}

TEST_F(ButtonTest, EachStateHasItsSkinAndMissingOnesKeepTheLast) {
    const auto disabled = texture(100, 50);
    const auto button = Button::createStatesButton({.up = skin, .down = otherSkin, .disabled = disabled});
    stage.addChild(button);
    press(button);
    EXPECT_EQ(skinOf(button), otherSkin.get());
    EXPECT_EQ(button->container()->y(), 0) << "no effects";
    letGo(button);
    hover({50, 20});
    EXPECT_EQ(skinOf(button), skin.get());
    button->setEnabled(false);
    EXPECT_EQ(skinOf(button), disabled.get());
    EXPECT_EQ(button->height(), 50) << "at its own size";
}

TEST_F(ButtonTest, ALabelFillsTheSkinAndCanBeEmptied) {
    const auto button = Button::createButton(skin, {}, "Play", Value::object({{"size", 20}}));
    const auto field = button->labelField();
    EXPECT_EQ(field->bounds(), (Rectangle{0, 0, 120, 40}));
    EXPECT_EQ(field->format().size, 20);
    button->resize(300, 80, {10, 10, 100, 20});
    EXPECT_EQ(button->width(), 300);
    EXPECT_EQ(field->width(), 300);
    EXPECT_EQ(button->container()->childAt(1), field) << "above the new skin";
    button->setLabel("");
    EXPECT_EQ(field->text(), "");
}

TEST_F(ButtonTest, AHighlightRestsWhileItIsPressed) {
    const auto button = add(Button::createButton(skin));
    button->highlight(2);
    run(0.15);
    EXPECT_TRUE(shines(button));
    press(button);
    EXPECT_EQ(as<ColourFilter>(button->container()->filter())->matrix()[4], 0.1) << "that of the press";
    letGo(button);
    run(0.8);
    EXPECT_FALSE(shines(button));
}

TEST_F(ButtonTest, OfARadioGroupOneIsSelected) {
    std::vector<Ref<Button>> tabs;
    for (int i = 0; i < 3; ++i) {
        tabs.push_back(Button::createToggleButton(skin, otherSkin));
        stage.addChild(tabs.back());
        tabs.back()->setPosition(0, i * 50);
    }
    int changes = 0;
    const auto group = make<RadioGroup>(tabs, [&] { ++changes; }, 0);
    EXPECT_EQ(group->selectedIndex(), 0);
    EXPECT_EQ(changes, 0);

    tap(tabs[1]);
    EXPECT_EQ(group->selectedIndex(), 1);
    EXPECT_FALSE(tabs[0]->isSelected());
    EXPECT_EQ(changes, 1);
    tap(tabs[1]);
    EXPECT_TRUE(tabs[1]->isSelected()) << "it can't be pressed again";

    group->setSelectedIndex(7);
    EXPECT_EQ(group->selectedIndex(), 1);
    tabs[2]->setEnabled(false);
    group->setSelectedIndex(2);
    EXPECT_EQ(group->selectedIndex(), 1) << "a disabled one";
}

} // namespace
} // namespace olvara

#pragma once

#include "core/vos/TextStyle.h"
#include "platform/display/Container.h"
#include "platform/display/Image.h"
#include "platform/time/Tween.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

class SoundsManager;
class TouchEvent;

// What the content of a button does in a state; every part can be left out.
struct ButtonEffect {
    std::vector<Goal> vars = {}; // where the container goes, such as {prop::y, 1}
    double duration = 0;         // seconds
    double brightness = 0;       // added, from -1 to 1
    double saturation = 0;       // only without a brightness
};

struct ButtonEffects {
    std::optional<ButtonEffect> up = {}, over = {}, down = {}, disabled = {};
};

struct ButtonSkins {
    Ref<Texture> up = {}, over = {}, down = {}, disabled = {};
};

// How a label looks: a style as it is, or data that wins over Button::DEFAULT_STYLE. Empty: the button's own.
class LabelStyle {
public:
    LabelStyle() = default;
    LabelStyle(const TextStyle& style) : style(style) {}
    LabelStyle(const Value& data);

    std::optional<TextStyle> style;
};

struct ButtonLabelStyles {
    LabelStyle up = {}, over = {}, down = {}, disabled = {};
};

// The push and toggle button of every view. When a press is released, its action runs and it sends "triggered", which
// bubbles; a toggle button flips and sends "change" before:
//
//     auto play = Button::createButton(textures.find("greenButton"), [this] { startLevel(); }, text, style);
//
// Each of its states can have a skin, a label style and an effect of its own. Without a skin the one on show stays, without
// a label style or an effect those of "up" count. Icons and badges go into the container.
class Button : public Container {
public:
    static constexpr std::string_view UP_STATE = "upState";
    static constexpr std::string_view OVER_STATE = "overState"; // the mouse is over it
    static constexpr std::string_view DOWN_STATE = "downState";
    static constexpr std::string_view DISABLED_STATE = "disabledState";
    static constexpr std::string_view SELECTED_UP_STATE = "selectedUpState";
    static constexpr std::string_view SELECTED_OVER_STATE = "selectedOverState";
    static constexpr std::string_view SELECTED_DOWN_STATE = "selectedDownState";
    static constexpr std::string_view SELECTED_DISABLED_STATE = "selectedDisabledState";

    inline static std::string DEFAULT_SOUND = "buttonSound";
    inline static Weak<SoundsManager> DEFAULT_SOUNDS_MANAGER;
    static Value DEFAULT_STYLE;              // under every label style given as data
    static ButtonEffects DEFAULT_EFFECT;     // brighter and a little lower when pressed, half transparent when disabled
    inline static double MAX_DRAG_DIST = 50; // beyond it a press ends where keepDownOnRollOut is off

    using Action = std::function<void()>;

    explicit Button(const Ref<Texture>& skin = {}, std::string label = {});

    static Ref<Button> createButton(const Ref<Texture>& skin, Action action = {}, std::string label = {}, const LabelStyle& labelStyle = {},
                                    const ButtonEffects& effects = DEFAULT_EFFECT);
    static Ref<Button> createToggleButton(const Ref<Texture>& normalSkin, const Ref<Texture>& selectedSkin, Action action = {},
                                          std::string label = {}, const LabelStyle& labelStyle = {}, std::string selectedLabel = {},
                                          const LabelStyle& selectedLabelStyle = {}, const ButtonEffects& effects = DEFAULT_EFFECT);
    // Without effects: only skins and label styles change.
    static Ref<Button> createStatesButton(const ButtonSkins& skins, Action action = {}, std::string label = {},
                                          const std::optional<ButtonLabelStyles>& labelStyles = {});
    // On top of the button's content. fit: scaled to that part of the button, 0 keeps the size.
    static Ref<Image> addIcon(const Ref<Button>& button, const Ref<Texture>& icon, std::string_view align = "alignLeft-alignMiddle",
                              Point offset = {}, double fit = 0);

    Action action;
    std::function<void(const TouchEvent&, Button&)> rawTouch; // hears every touch first, of a disabled button too
    std::string sound;                                        // empty: silent
    Weak<SoundsManager> soundManager;
    double volume = 1;
    Value data; // whatever the view hangs on it
    bool isToggle = false;
    bool keepDownOnRollOut = true;

    // For the state of that name, shown at once where it is the present one; effects at the next change.
    void setSkin(std::string_view state, const Ref<Texture>& skin);
    void setLabelStyle(std::string_view state, const TextStyle& style);
    void setEffect(std::string_view state, const std::optional<ButtonEffect>& effect);
    void setUpSkin(const Ref<Texture>& skin) { setSkin(UP_STATE, skin); }
    void setDisabledSkin(const Ref<Texture>& skin) { setSkin(DISABLED_STATE, skin); }
    Ref<Texture> upSkin() const;

    const std::string& label() const { return labelText; }
    void setLabel(std::string text);
    const std::string& selectedLabel() const { return selectedLabelText; } // empty: the same label
    void setSelectedLabel(std::string text);

    bool isEnabled() const { return enabled; }
    void setEnabled(bool isEnabled);
    bool isSelected() const { return selected; }
    void setSelected(bool isSelected);        // of a toggle button
    void setSelectedAndTell(bool isSelected); // and sends "change"

    // From now on the skins stretch to the size, except their borders.
    void resize(double width, double height, const Rectangle& centre);
    void highlight(int times = 3);                     // lights up, while it rests
    void blockByTooltip() { blockedByTooltip = true; } // the present press only showed a tooltip and does nothing

    const Ref<Container>& container() const { return content; }
    const Ref<TextField>& labelField() const { return field; } // none before there is a label
    std::string_view currentState() const { return state; }

    void dispose() override;

private:
    void onTouch(TouchEvent& event);
    void pressDown();
    void letGo();
    bool isDown() const;
    bool isFarFrom(Point global) const;
    void enter(std::string_view newState);
    std::string_view inPresentSelection(std::string_view plainState) const;
    void showSkin(const Ref<Texture>& texture);
    void applyEffect();
    void showLight(double brightness, double saturation = 0);
    void drawLabel();

    std::map<std::string_view, Ref<Texture>> skins;
    std::map<std::string_view, TextStyle> labelStyles;
    std::map<std::string_view, ButtonEffect> effects;

    Ref<Container> content;
    Ref<DisplayObject> skin; // an image, or a sliced one after a resize
    Ref<TextField> field;
    std::string labelText, selectedLabelText;
    std::string_view state;    // empty before the first skin or touch
    std::optional<Point> size; // after a resize
    Rectangle sliceCentre;
    Ref<Tween> pulse;
    bool enabled = true, selected = false, blockedByTooltip = false;
};

} // namespace olvara

#include "core/ui/Button.h"

#include "core/Runtime.h"
#include "core/ui/PanelAround.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"
#include "core/utils/PlaySound.h"
#include "platform/display/SliceImage.h"
#include "platform/display/Touch.h"

#include <algorithm>
#include <array>
#include <utility>

namespace olvara {

namespace {

// The states of a selected toggle button beside the plain ones. The effects of both are the same.
struct StatePair {
    std::string_view plain, selected;
};
constexpr std::array kStates{
    StatePair{Button::UP_STATE, Button::SELECTED_UP_STATE},
    StatePair{Button::OVER_STATE, Button::SELECTED_OVER_STATE},
    StatePair{Button::DOWN_STATE, Button::SELECTED_DOWN_STATE},
    StatePair{Button::DISABLED_STATE, Button::SELECTED_DISABLED_STATE},
};

std::string_view plainStateOf(std::string_view state) {
    const auto found = std::ranges::find(kStates, state, &StatePair::selected);
    return found == kStates.end() ? state : found->plain;
}

std::string_view selectedStateOf(std::string_view plainState) {
    return std::ranges::find(kStates, plainState, &StatePair::plain)->selected;
}

// The constant for a name, which the maps keep; any other name counts as "up".
std::string_view known(std::string_view state) {
    for (const StatePair& pair : kStates)
        for (const std::string_view one : {pair.plain, pair.selected})
            if (one == state)
                return one;
    return Button::UP_STATE;
}

template <class T> const T* findOr(const std::map<std::string_view, T>& all, std::string_view state, std::string_view otherwise) {
    auto found = all.find(state);
    if (found == all.end())
        found = all.find(otherwise);
    return found == all.end() ? nullptr : &found->second;
}

} // namespace

Value Button::DEFAULT_STYLE = Value::object({{"font", "Times New Roman"}, {"size", 14}, {"color", 0}, {"bold", true}});

ButtonEffects Button::DEFAULT_EFFECT{
    .up = ButtonEffect{.vars = {{prop::x, 0}, {prop::y, 0}, {prop::scaleX, 1}, {prop::scaleY, 1}, {prop::alpha, 1}}},
    .over = ButtonEffect{.brightness = 0.1},
    .down = ButtonEffect{.vars = {{prop::y, 1}}, .brightness = 0.1},
    .disabled = ButtonEffect{.vars = {{prop::alpha, 0.5}}},
};

LabelStyle::LabelStyle(const Value& data) {
    if (!data.isNothing())
        style = TextStyle(data, Button::DEFAULT_STYLE);
}

Button::Button(const Ref<Texture>& skin, std::string label)
    : sound(DEFAULT_SOUND), soundManager(DEFAULT_SOUNDS_MANAGER), content(make<Container>()), labelText(std::move(label)) {
    addChild(content);
    labelStyles.emplace(UP_STATE, TextStyle(DEFAULT_STYLE));
    listen("touch", this, &Button::onTouch);
    DisplayUtil::setHandCursor(this, true);
    if (skin)
        setSkin(UP_STATE, skin);
}

Ref<Button> Button::createButton(const Ref<Texture>& skin, Action action, std::string label, const LabelStyle& labelStyle,
                                 const ButtonEffects& effects) {
    const auto button = make<Button>();
    button->action = std::move(action);
    button->setEffect(UP_STATE, effects.up);
    button->setEffect(OVER_STATE, effects.over);
    button->setEffect(DOWN_STATE, effects.down);
    button->setEffect(DISABLED_STATE, effects.disabled);
    if (labelStyle.style)
        button->setLabelStyle(UP_STATE, *labelStyle.style);
    button->labelText = std::move(label);
    button->setSkin(UP_STATE, skin);
    return button;
}

Ref<Button> Button::createToggleButton(const Ref<Texture>& normalSkin, const Ref<Texture>& selectedSkin, Action action, std::string label,
                                       const LabelStyle& labelStyle, std::string selectedLabel, const LabelStyle& selectedLabelStyle,
                                       const ButtonEffects& effects) {
    const auto button = createButton(normalSkin, std::move(action), std::move(label), labelStyle, effects);
    button->isToggle = true;
    button->selectedLabelText = std::move(selectedLabel);
    if (selectedLabelStyle.style)
        button->setLabelStyle(SELECTED_UP_STATE, *selectedLabelStyle.style);
    button->setSkin(SELECTED_UP_STATE, selectedSkin);
    return button;
}

Ref<Button> Button::createStatesButton(const ButtonSkins& skins, Action action, std::string label,
                                       const std::optional<ButtonLabelStyles>& labelStyles) {
    const auto button = createButton(skins.up, std::move(action), std::move(label), labelStyles ? labelStyles->up : LabelStyle(), {});
    button->setSkin(OVER_STATE, skins.over);
    button->setSkin(DOWN_STATE, skins.down);
    button->setSkin(DISABLED_STATE, skins.disabled);
    if (labelStyles) {
        const TextStyle plain(DEFAULT_STYLE);
        button->setLabelStyle(OVER_STATE, labelStyles->over.style.value_or(plain));
        button->setLabelStyle(DOWN_STATE, labelStyles->down.style.value_or(plain));
        button->setLabelStyle(DISABLED_STATE, labelStyles->disabled.style.value_or(plain));
    }
    return button;
}

Ref<Image> Button::addIcon(const Ref<Button>& button, const Ref<Texture>& icon, std::string_view align, Point offset, double fit) {
    const auto image = make<Image>(icon);
    const Rectangle inside = button->content->ownBounds();
    if (fit != 0)
        AlignUtil::fit(inside, image, false, fit);
    if (align == AlignUtil::ALIGN_NONE)
        image->setPosition(offset);
    else
        AlignUtil::align(inside, image, align, offset);
    button->content->addChild(image);
    return image;
}

// What it shows

void Button::setSkin(std::string_view of, const Ref<Texture>& newSkin) {
    skins[known(of)] = newSkin;
    enter(state);
}

Ref<Texture> Button::upSkin() const {
    const auto found = skins.find(UP_STATE);
    return found == skins.end() ? nullptr : found->second;
}

void Button::setLabelStyle(std::string_view of, const TextStyle& style) {
    labelStyles.insert_or_assign(known(of), style);
    drawLabel();
}

void Button::setEffect(std::string_view of, const std::optional<ButtonEffect>& effect) {
    if (effect)
        effects.insert_or_assign(known(of), *effect);
    else
        effects.erase(known(of));
}

void Button::setLabel(std::string text) {
    labelText = std::move(text);
    drawLabel();
}

void Button::setSelectedLabel(std::string text) {
    selectedLabelText = std::move(text);
    drawLabel();
}

void Button::resize(double width, double height, const Rectangle& centre) {
    size = {width, height};
    sliceCentre = centre;
    if (skin)
        skin->removeFromParent(true);
    skin = nullptr;
    enter(state);
    drawLabel();
    if (field)
        content->addChild(field);
}

// Every change of the look goes through here. Without a state it is the first one.
void Button::enter(std::string_view newState) {
    if (disposed())
        return;
    const std::string_view entered = newState.empty() ? UP_STATE : newState;
    if (const auto texture = skins.find(entered); texture != skins.end() && texture->second)
        showSkin(texture->second);
    if (state == entered)
        return;
    state = entered;
    applyEffect();
    drawLabel();
}

void Button::showSkin(const Ref<Texture>& texture) {
    const bool isNew = !skin;
    if (isNew) {
        if (size)
            skin = make<SliceImage>(texture, sliceCentre);
        else
            skin = make<Image>(texture);
        content->addChildAt(skin, 0);
    }
    if (const auto sliced = as<SliceImage>(skin)) {
        if (!isNew)
            sliced->setTexture(texture);
        sliced->setWidth(size->x);
        sliced->setHeight(size->y);
    } else if (const auto image = as<Image>(skin); image->texture() != texture) {
        image->setTexture(texture);
        image->takeNaturalSize();
    }
}

void Button::applyEffect() {
    const ButtonEffect* effect = findOr(effects, plainStateOf(state), UP_STATE);
    if (!effect)
        return;
    if (!effect->vars.empty())
        Runtime::application().tweens().to(*content, effect->duration, effect->vars);
    showLight(effect->brightness, effect->saturation);
}

// A filter of another kind is the view's own and stays.
void Button::showLight(double brightness, double saturation) {
    if (brightness == 0 && saturation == 0) {
        if (content->filter())
            content->setFilter(nullptr);
        return;
    }
    const auto filter = content->filter() ? as<ColourFilter>(content->filter()) : make<ColourFilter>();
    if (!filter)
        return;
    filter->reset();
    if (brightness != 0)
        filter->adjustBrightness(brightness);
    else
        filter->adjustSaturation(saturation);
    content->setFilter(filter);
}

void Button::drawLabel() {
    if (disposed())
        return;
    const std::string& text = selected && !selectedLabelText.empty() ? selectedLabelText : labelText;
    if (text.empty()) {
        if (field)
            field->setText({});
        return;
    }

    TextStyle style = *findOr(labelStyles, state, UP_STATE);
    if (style.width == 0 && skin)
        style.width = static_cast<int>(skin->width());
    if (style.height == 0 && skin)
        style.height = static_cast<int>(skin->height());
    if (!field) {
        field = make<TextField>(Runtime::application().fonts(), style.width, style.height, text, TextFormat());
        content->addChild(field);
    }
    field->setFilter(nullptr); // another state's outline
    TextStyle::applyStyle(field, style);
    field->setText(text);
}

void Button::highlight(int times) {
    constexpr double kBrightness = 0.2, kSeconds = 0.2; // each way
    if (pulse)
        pulse->kill();
    if (times <= 0 || disposed())
        return;
    const auto light = make<Number>();
    const auto showIt = [this, light = light.get()] {
        if (state == UP_STATE)
            showLight(light->value);
    };
    pulse = Runtime::application().tweens().to(*light, kSeconds, {{property<&Number::value>, kBrightness}},
                                               {.repeat = 2 * times - 1, .backAndForth = true, .owner = this, .onStep = showIt});
}

// How it is used

std::string_view Button::inPresentSelection(std::string_view plainState) const {
    return selected ? selectedStateOf(plainState) : plainState;
}

bool Button::isDown() const { return plainStateOf(state) == DOWN_STATE; }

void Button::setEnabled(bool isEnabled) {
    enabled = isEnabled;
    if (disposed())
        return;
    DisplayUtil::setHandCursor(this, isEnabled);
    enter(inPresentSelection(isEnabled ? UP_STATE : DISABLED_STATE));
}

void Button::setSelected(bool isSelected) {
    if (!isToggle || selected == isSelected)
        return;
    selected = isSelected;
    enter(inPresentSelection(UP_STATE));
}

void Button::setSelectedAndTell(bool isSelected) {
    if (!isToggle || selected == isSelected)
        return;
    setSelected(isSelected);
    dispatch("change");
}

void Button::onTouch(TouchEvent& event) {
    if (const auto hear = rawTouch)
        hear(event, *this);
    if (!enabled || disposed())
        return;

    const Touch* const touch = event.touchOn(*this);
    if (!touch)
        enter(inPresentSelection(UP_STATE));
    else if (touch->phase == TouchPhase::hover)
        enter(inPresentSelection(OVER_STATE));
    else if (touch->phase == TouchPhase::began)
        pressDown();
    else if (touch->phase == TouchPhase::moved && !keepDownOnRollOut && isDown() && isFarFrom(touch->global))
        enter(inPresentSelection(UP_STATE));
    else if (touch->phase == TouchPhase::ended)
        letGo();
}

bool Button::isFarFrom(Point finger) const {
    const Rectangle seen = boundsIn(nullptr);
    return finger.x < seen.x - MAX_DRAG_DIST || finger.x > seen.right() + MAX_DRAG_DIST || finger.y < seen.y - MAX_DRAG_DIST ||
           finger.y > seen.bottom() + MAX_DRAG_DIST;
}

void Button::pressDown() {
    const bool isNews = !isDown();
    blockedByTooltip = false;
    enter(inPresentSelection(DOWN_STATE));
    if (isNews || isToggle)
        playSound(soundManager, sound, volume);
}

void Button::letGo() {
    if (isToggle && !isDown())
        return;
    if (isToggle)
        setSelectedAndTell(!selected);
    else
        enter(UP_STATE);
    const Panel* const panel = panelAround(*this);
    if (blockedByTooltip || (panel && (panel->closing() || !panel->touchable()))) // another finger was faster
        return;
    if (const auto act = action) // which may dispose of the button
        act();
    dispatch(make<Event>("triggered", true));
}

void Button::dispose() {
    if (disposed())
        return;
    const Ref<Button> self(this);
    Container::dispose();
    if (pulse)
        pulse->kill();
    pulse = nullptr;
    skins.clear();
    effects.clear();
    skin = nullptr;
    field = nullptr;
    action = nullptr;
    rawTouch = nullptr;
    soundManager = {};
    data = {};
}

} // namespace olvara

#include "platform/display/TextInput.h"

#include "platform/display/Letters.h"
#include "platform/display/Stage.h"
#include "platform/display/Touch.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kCaretWidth = 2;

bool isControl(char32_t letter) { return letter < 0x20 || letter == 0x7F; }

} // namespace

TextInput::TextInput(const Fonts& fonts, double width, double height, TextFormat format, std::string prompt, int mostLetters)
    : caret(make<Quad>(kCaretWidth, format.size, format.rgb)), prompt(std::move(prompt)), mostLetters(mostLetters) {
    format.wordWrap = false;
    field = make<TextField>(fonts, width, height, "", std::move(format));
    field->setShrinkToFit(true);
    caret->setTouchable(false);
    addChild(field);
    addChild(caret);
    listen("touch", this, &TextInput::onTouch);
    listen("removedFromStage", this, &TextInput::onRemoved);
    show();
}

void TextInput::setText(std::string text) {
    std::u32string letters = lettersOf(text);
    std::erase_if(letters, isControl);
    if (mostLetters > 0)
        letters.resize(std::min(letters.size(), static_cast<std::size_t>(mostLetters)));
    std::string allowed = textOf(letters);
    if (allowed == content)
        return;
    content = std::move(allowed);
    show();
    dispatch("change");
}

void TextInput::setWidth(double width) {
    field->setSize(ownLength(width, scaleX()), field->ownBounds().height);
    show();
}

void TextInput::setHeight(double height) {
    field->setSize(field->ownBounds().width, ownLength(height, scaleY()));
    show();
}

void TextInput::type(std::string_view letters) { setText(content + std::string(letters)); }

void TextInput::deleteLetter() {
    std::u32string letters = lettersOf(content);
    if (letters.empty())
        return;
    letters.pop_back();
    setText(textOf(letters));
}

void TextInput::setFocus(bool focus) {
    Stage* const top = stage();
    if (top && focus != focused)
        top->setKeyFocus(focus ? this : nullptr);
}

void TextInput::focusChanged(bool focus) {
    if (std::exchange(focused, focus) == focus)
        return;
    show();
    dispatch(focus ? "focusIn" : "focusOut");
}

void TextInput::onTouch(TouchEvent& event) {
    if (event.touchOn(*this, TouchPhase::began))
        setFocus(true);
}

// The caret stands behind the last letter.
void TextInput::show() {
    field->setText(content.empty() && !focused ? prompt : content);
    const Rectangle letters = field->textBounds();
    caret->setPosition(letters.right(), letters.y);
    caret->setSize(kCaretWidth, letters.height);
    caret->setVisible(focused);
}

} // namespace olvara

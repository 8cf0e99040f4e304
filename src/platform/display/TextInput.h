#pragma once

#include "platform/display/Container.h"
#include "platform/display/Quad.h"
#include "platform/display/TextField.h"

namespace olvara {

// One line that the player can write in after touching it. Sends "focusIn", "focusOut" and "change".
// Whoever brings the keys finds it by Stage::keyFocus and dispatches "enter" on it. Setting width or height changes the
// field.
class TextInput : public Container {
public:
    // prompt: shown while it is empty and has no focus. mostLetters 0: as many as one likes.
    TextInput(const Fonts& fonts, double width, double height, TextFormat format, std::string prompt = {}, int mostLetters = 0);

    std::string text() const { return content; }
    void setText(std::string text); // cut to the letters allowed
    void setFocus(bool focus);      // only on a stage
    bool hasFocus() const { return focused; }

    void setWidth(double width) override;
    void setHeight(double height) override;

    void type(std::string_view letters); // from the keys
    void deleteLetter();

    void focusChanged(bool focus); // from the stage

private:
    void onTouch(class TouchEvent& event);
    void onRemoved() { focusChanged(false); }
    void show();

    Ref<TextField> field;
    Ref<Quad> caret;
    std::string content, prompt;
    int mostLetters;
    bool focused = false;
};

} // namespace olvara

#pragma once

#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace olvara {

// One line that the player can write in. Sends "focusIn", "focusOut", "change" and "enter".
class TextInput : public Container {
public:
    TextInput(const Fonts& fonts, double width, double height, TextFormat format, std::string prompt = {}, int mostLetters = 0);

    std::string text() const;
    void setText(std::string text);
    void setPrompt(std::string prompt);
    void setFocus(bool focus); // asks the native stage for keys and, on phones, the keyboard
    bool hasFocus() const { return focused; }

    void type(std::string_view letters); // from the native stage
    void deleteLetter();

private:
    Ref<TextField> field;
    std::string content, prompt;
    int mostLetters;
    bool focused = false;
};

} // namespace olvara

#pragma once

#include "core/ui/Button.h"
#include "core/ui/Panel.h"
#include "platform/display/SliceImage.h"
#include "platform/display/TextField.h"

#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// Furnishes a dialog. Each part has a name, under which the layout data tells where it stands and how its text looks. So
//
//     DialogParts parts(*this, "OfflineAlert");
//     parts.button("okButton", "panels/okButton", "button_ok", [this] { close(); });
//
// adds a button that stands at "OfflineAlert.okButton" and whose label looks like "OfflineAlert.okButton.label".
class DialogParts {
public:
    DialogParts(Panel& dialog, std::string layout) : dialog(dialog), layout(std::move(layout)) {}

    Ref<Image> image(const std::string& part, const std::string& texture) const;
    Ref<SliceImage> slicedImage(const std::string& part, const std::string& texture) const; // its middle stands at ".grid"
    Ref<TextField> text(const std::string& part, const std::string& text) const;
    // The label is a key of the language texts; an empty one gives none.
    Ref<Button> button(const std::string& part, const std::string& texture, const std::string& label, Button::Action action) const;
    Ref<Button> closeButton(Button::Action action) const;

    // Corals, weed and fish around the frame, as far as the layout data wants them.
    void decorations() const;

    std::string key(const std::string& part) const { return layout + "." + part; }

private:
    void place(const Ref<DisplayObject>& object, const std::string& part) const;

    Panel& dialog;
    const std::string layout;
};

// A text in the player's language.
std::string textFor(std::string_view key, const std::vector<Value>& arguments = {});

} // namespace olvara

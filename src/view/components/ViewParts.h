#pragma once

#include "core/ui/Button.h"
#include "platform/display/SliceImage.h"
#include "platform/display/TextField.h"

#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// A text in the player's language.
std::string textFor(std::string_view key, const std::vector<Value>& arguments = {});

// Furnishes a dialog or a row in one. Each part has a name, under which the layout data tells where it stands and how its text
// looks. So
//
//     const ViewParts parts(*this, "OfflineAlert");
//     parts.button("okButton", "panels/okButton", "button_ok", [this] { close(); });
//
// adds a button that stands at "OfflineAlert.okButton" and whose label looks like "OfflineAlert.okButton.label".
class ViewParts {
public:
    ViewParts(Container& view, std::string layout) : view(view), layout(std::move(layout)) {}

    Ref<Image> image(const std::string& part, const std::string& texture) const;
    // What stretches of it stands at the part's ".grid", unless another key is given.
    Ref<SliceImage> slicedImage(const std::string& part, const std::string& texture, const std::string& gridKey = {}) const;
    Ref<TextField> text(const std::string& part, const std::string& text) const;
    // The label is a key of the texts; an empty one gives none.
    Ref<Button> button(const std::string& part, const std::string& texture, const std::string& label, Button::Action action) const;
    Ref<Button> closeButton(Button::Action action) const;

    // Corals, weed and fish around the frame, as far as the layout data wants them.
    void decorations() const;

    std::string key(const std::string& part) const { return layout + "." + part; }

private:
    void place(const Ref<DisplayObject>& object, const std::string& part) const;
    void balance() const;

    Container& view;
    const std::string layout;
};

} // namespace olvara

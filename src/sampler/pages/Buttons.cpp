#include "core/managers/LayoutManager.h"
#include "core/ui/RadioGroup.h"
#include "platform/display/Touch.h"
#include "sampler/Pages.h"

namespace olvara {

namespace {

void touch(const Ref<Button>& button, TouchPhase phase) {
    Touch finger;
    finger.phase = phase;
    finger.target = button;
    button->dispatch(make<TouchEvent>(std::vector{finger}));
}

// The same button again and again, as a finger or the mouse leaves it; below them as it is once it is switched.
void showStates(Page& page, double x, double y) {
    struct State {
        const char* name;
        std::optional<TouchPhase> phase;
        bool enabled = true;
    };
    for (const State& state : {State{"up", {}}, {"over", TouchPhase::hover}, {"down", TouchPhase::began}, {"disabled", {}, false}}) {
        page.note(state.name, x - 25, y, 114);
        for (const bool selected : {false, true}) {
            const auto button = Button::createToggleButton(Page::texture("panels/soundOnButton"), Page::texture("panels/soundOffButton"));
            page.put(button, x, y + (selected ? 115 : 40));
            button->sound.clear();
            button->setSelected(selected);
            button->setEnabled(state.enabled);
            if (state.phase)
                touch(button, *state.phase);
        }
        x += 125;
    }
}

} // namespace

void showButtons(Page& page) {
    page.note("press them", 60, 90, 220);
    const auto play = page.button("Play", 60, 130, {});
    page.note("disabled", 360, 90, 220);
    page.button("Sold out", 360, 130, {})->setEnabled(false);
    page.note("shines", 660, 90, 220);
    const auto shining = page.button("Shine", 660, 130, {});
    shining->action = [button = shining.get()] { button->highlight(); };
    page.note("with an icon", 960, 90, 220);
    Button::addIcon(page.button("", 960, 130, {}), Page::texture("panels/smallCoin"), "alignCenter-alignMiddle", {0, -4});

    page.note("any size", 60, 260, 530);
    const auto wide = page.button("As wide as needed", 60, 300, {});
    wide->resize(530, 84, {40, 30, 140, 20});

    page.note("on and off", 620, 260, 144);
    const auto toggle = Button::createToggleButton(Page::texture("panels/soundOnButton"), Page::texture("panels/soundOffButton"));
    toggle->name = "Sampler.toggle";
    page.put(toggle, 660, 300);
    page.note("a skin for each state", 960, 260, 220);
    page.put(Button::createStatesButton({.up = Page::texture("panels/greenButton"),
                                         .over = Page::texture("panels/selectButton"),
                                         .down = Page::texture("panels/redButton"),
                                         .disabled = {}}),
             960, 300);

    page.note("tabs", 60, 440, 660);
    std::vector<Ref<Button>> tabs;
    for (int i = 0; i < 3; ++i) {
        tabs.push_back(Button::createToggleButton(Page::texture("panels/giftsTab"), Page::texture("panels/giftsTabActive"), {},
                                                  "Tab " + std::to_string(i + 1),
                                                  LayoutManager::askStyle("", Value::object({{"size", 24}, {"color", 0x5B3212}}))));
        tabs.back()->name = "Sampler.tab" + std::to_string(i + 1);
        page.put(tabs.back(), 60 + i * 225, 480);
    }
    play->data = make<RadioGroup>(tabs, nullptr, 0); // lives as long as the page

    showStates(page, 850, 440);
}

} // namespace olvara

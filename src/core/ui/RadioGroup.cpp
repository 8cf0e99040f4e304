#include "core/ui/RadioGroup.h"

#include <algorithm>

namespace olvara {

RadioGroup::RadioGroup(const std::vector<Ref<Button>>& all, std::function<void()> newOnChange, int selectedIndex) {
    for (const auto& button : all)
        addButton(button);
    if (selectedIndex >= 0 && selectedIndex < static_cast<int>(all.size()))
        setSelectedButton(all[selectedIndex]);
    onChange = std::move(newOnChange);
}

void RadioGroup::addButton(const Ref<Button>& button) {
    if (!button || !button->isToggle || std::ranges::find(buttons, button) != buttons.end())
        return;
    buttons.push_back(button);
    button->listen("triggered", this, &RadioGroup::onTriggered);
}

void RadioGroup::removeButton(const Ref<Button>& button) {
    if (std::erase(buttons, button) > 0)
        button->unlisten("triggered", this, &RadioGroup::onTriggered);
}

Ref<Button> RadioGroup::getButtonAt(int index) const {
    return index >= 0 && index < static_cast<int>(buttons.size()) ? buttons[index] : nullptr;
}

int RadioGroup::selectedIndex() const {
    const auto found = std::ranges::find(buttons, selected);
    return found == buttons.end() ? -1 : static_cast<int>(found - buttons.begin());
}

void RadioGroup::setSelectedIndex(int index) { setSelectedButton(getButtonAt(index)); }

void RadioGroup::onTriggered(Event& event) { setSelectedButton(dynamic_cast<Button*>(event.currentTarget())); }

void RadioGroup::setSelectedButton(const Ref<Button>& chosen) {
    if (!chosen)
        return;
    if (chosen == selected) {
        chosen->setSelectedAndTell(true);
        return;
    }
    const Ref<RadioGroup> self(this); // whoever hears of the change may let go of it
    for (const auto& button : std::vector(buttons)) {
        if (!button->isEnabled())
            continue;
        const bool isChosen = button == chosen;
        button->setSelectedAndTell(isChosen);
        button->setTouchable(!isChosen); // the selected one can't be pressed again
        if (!isChosen)
            continue;
        selected = chosen;
        if (const auto tell = onChange)
            tell();
    }
}

} // namespace olvara

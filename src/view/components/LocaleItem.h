#pragma once

#include "core/ui/Button.h"

#include <string>

namespace olvara {

// A language in the list: flag, name and a check box. A touch anywhere on the row chooses it.
class LocaleItem : public Container {
public:
    LocaleItem(const std::string& locale, const std::string& localeText);

    const std::string& locale() const { return language; }
    const Ref<Button>& selectedButton() const { return checkBox; }

private:
    void select() const;

    const std::string language;
    Ref<Button> checkBox;
};

} // namespace olvara

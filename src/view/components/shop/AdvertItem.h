#pragma once

#include "core/ui/Button.h"

#include <functional>
#include <string>

namespace olvara {

// The last row in the shop for diamonds and coins: a few diamonds for watching a film.
class AdvertItem : public Container {
public:
    AdvertItem(const std::string& currency, std::function<void()> onAward);

private:
    void showState();
    void watch();

    const std::function<void()> onAward;
    Ref<Button> adsButton;
};

} // namespace olvara

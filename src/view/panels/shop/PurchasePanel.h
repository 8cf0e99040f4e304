#pragma once

#include "core/ui/Button.h"
#include "core/ui/Panel.h"

namespace olvara {

// Sells a package of a booster for diamonds.
//
// initObj: {helper: its name, callback, params}; the callback gets the params when the panel closes, also without a purchase
class PurchasePanel : public Panel {
public:
    void close(std::function<void()> onClose = {}) override;

protected:
    void createChildren() override;

private:
    void showPicture(const std::string& booster);

    Ref<Button> buyButton, closeButton;
};

} // namespace olvara

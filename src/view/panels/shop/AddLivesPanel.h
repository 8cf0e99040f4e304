#pragma once

#include "core/ui/Button.h"
#include "core/ui/Panel.h"
#include "view/components/ViewParts.h"

namespace olvara {

class ProductEvent;

// All lives for some diamonds, or one for watching a film. Whoever came here on the way into a level goes on there.
class AddLivesPanel : public Panel {
public:
    void close(std::function<void()> onClose = {}) override;

protected:
    void createChildren() override;

private:
    void createOffer(const ViewParts& parts);
    void showAdvertButton();
    void watchAdvert();
    void refill(int price);
    void startPendingLevel() const;
    void onPayment(ProductEvent& event);

    Ref<Button> buyButton, adsButton;
    bool broughtMoney = false; // diamonds were bought over it
    bool leadsToLevel = false; // once there are lives
};

} // namespace olvara

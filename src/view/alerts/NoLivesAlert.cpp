#include "view/alerts/NoLivesAlert.h"

#include "controller/Context.h"
#include "events/OpenPanelEvent.h"
#include "model/DealsModel.h"
#include "model/Promotions.h"
#include "model/UserModel.h"
#include "view/components/ViewParts.h"

namespace olvara {

void NoLivesAlert::createChildren() {
    const ViewParts parts(*this, "NoLivesAlert");
    parts.message(textFor("alert_noLives_title"), textFor("alert_noLives_body"));
    parts.button("addLivesButton", "panels/okButton", "button_addLives", [this] {
        close();
        Context::userModel().pendingStart.isWanted = true;
        send<OpenPanelEvent>(OpenPanelEvent::ADD_LIVES_PANEL);
    });
    parts.button("cancelButton", "panels/cancelButton", "button_cancel", [this] {
        close();
        if (Promotions::has(Promotions::OUT_OF_LIVES))
            send<OpenPanelEvent>(OpenPanelEvent::CROSS_PROMOTION_PANEL, {{"initObj", Value::object({{"slot", Promotions::OUT_OF_LIVES}})}});
    });
    Alert::createChildren();
    Context::dealsModel().getProgressiveSale();
}

} // namespace olvara

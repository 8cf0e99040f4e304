#include "view/alerts/PausedGameAlert.h"

#include "controller/Context.h"
#include "model/GameModel.h"
#include "view/components/ViewParts.h"

namespace olvara {

void PausedGameAlert::createChildren() {
    const ViewParts parts(*this, "PausedGameAlert");
    parts.message(textFor("alert_paused_title"), "");
    parts.button("resumeButton", "panels/resumeButton", "button_resume", [this] { close([] { Context::gameModel().resumeGame(); }); });
    Alert::createChildren();
}

} // namespace olvara

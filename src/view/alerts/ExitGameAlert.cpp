#include "view/alerts/ExitGameAlert.h"

#include "controller/Context.h"
#include "model/GameModel.h"
#include "view/components/ViewParts.h"

namespace olvara {

void ExitGameAlert::createChildren() {
    const ViewParts parts(*this, "ExitGameAlert");
    parts.message(textFor("alert_exit_title"), textFor("alert_exit_body"));
    parts.button("resumeButton", "panels/resumeButton", "button_return", [this] { close([] { Context::gameModel().resumeGame(); }); });
    parts.button("exitButton", "panels/cancelButton", "button_exit", [this] {
        close();
        Context::gameModel().endGame(GameModel::END_EXIT);
    });
    Alert::createChildren();
}

} // namespace olvara

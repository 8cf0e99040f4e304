#include "view/alerts/NoPossibleMovesAlert.h"

#include "controller/Context.h"
#include "model/GameModel.h"
#include "model/HelpersModel.h"
#include "model/PlayerRecord.h"
#include "view/components/ViewParts.h"

namespace olvara {

void NoPossibleMovesAlert::createChildren() {
    const ViewParts parts(*this, "NoPossibleMovesAlert");
    parts.message(textFor("alert_noPossibleMoves_title"), textFor("alert_noPossibleMoves_body"));
    const auto shuffleButton = parts.button("shuffleButton", "panels/playOnButton", "button_shuffle", [this] {
        Context::helpersModel().useHelper(HelpersModel::SHUFFLE);
        close([] { Context::gameModel().resumeGame(); });
    });
    parts.price(shuffleButton, Context::helpersModel().getHelper(HelpersModel::SHUFFLE)->cost, PlayerRecord::LOCKS_CURRENCY);
    parts.button("endGameButton", "panels/cancelButton", "button_endGame", [this] {
        close();
        Context::gameModel().endGame(GameModel::END_EXIT);
    });
    Alert::createChildren();
}

} // namespace olvara

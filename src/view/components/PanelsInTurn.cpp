#include "view/components/PanelsInTurn.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/PopUpManager.h"
#include "model/GameModel.h"

namespace olvara {

namespace {

constexpr double kTryAgain = 15; // milliseconds: no finger is faster

bool isWatchingBoard() {
    const GameModel& game = Context::gameModel();
    return game.started && game.attempt() && game.attempt()->rest() != board::Rest::yourMove;
}

} // namespace

void openInTurn(const std::function<void()>& open) {
    PopUpManager& panels = Context::popUpManager();
    if (panels.panelsNo() == 0 && !isWatchingBoard())
        open();
    else
        Runtime::application().timers().after(kTryAgain, &panels, [open] { openInTurn(open); });
}

} // namespace olvara

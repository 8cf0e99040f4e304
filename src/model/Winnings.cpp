#include "model/Winnings.h"

#include "controller/Context.h"
#include "model/EndGameLoopModel.h"
#include "model/UserModel.h"

namespace olvara {

void keepWinnings(const LevelResultVO& result) {
    constexpr int kAllStars = 3; // such a level pays nothing more
    if (result.stars > 0 && result.oldStars < kAllStars)
        Context::userModel().owe(result.prize + result.movesBonus, UserModel::CASH_CURRENCY);
    if (Context::endGameLoopModel().isSetStarted)
        Context::endGameLoopModel().owe(result.levelNo, result.ending);
}

} // namespace olvara

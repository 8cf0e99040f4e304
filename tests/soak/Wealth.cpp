#include "tests/soak/Wealth.h"

#include "controller/Context.h"
#include "model/EndGameLoopModel.h"
#include "model/HelpersModel.h"
#include "model/UserModel.h"

namespace olvara::soak {

Wealth wealthOnPhone() {
    const UserModel& user = Context::userModel();
    const UserVO& player = *user.user();
    const HelpersModel& boosters = Context::helpersModel();
    const EndGameLoopModel& loop = Context::endGameLoopModel();
    return {player.coins,
            player.cash,
            boosters.getAmount("smash"),
            boosters.getAmount("stripes"),
            static_cast<int>(player.items->list.size()),
            user.getTotalStars(),
            player.xp,
            player.maxOlvara,
            (loop.currentSet() - 1) * kRoundsOfASet + loop.currentLevel() - 1};
}

} // namespace olvara::soak

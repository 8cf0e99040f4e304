#include "model/Promotions.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/utils/ArrayUtil.h"
#include "model/GameModel.h"
#include "model/UserModel.h"

namespace olvara {

Value Promotions::draw(const std::string& place) {
    std::vector<Value>& left = stillToCome[place];
    if (left.empty())
        left = games[place].items();
    return left.empty() ? Value() : ArrayUtil::getRandomElement(left, true, Runtime::application().lookRandom());
}

// The first time after so many levels of this run, then again and again after so many more, and even then by chance.
bool Promotions::isDue() {
    const Value& rule = Context::config()["PROMO_LEVELS"];
    if (!ENABLE_CROSS_PROMOTION || !Context::isOnline() || !games.isObject() || !rule.isObject())
        return false;
    if (!(Context::userModel().maxCompletedLevel() >= rule["showAfterLevel"].toReal()) || !rule["showFirstAfter"].isNumber())
        return false;
    const int since = Context::gameModel().gameSessionsCounter - rule["showFirstAfter"].toWhole();
    const int period = rule["showAfterGames"].toWhole();
    const bool isItsTurn = since == 0 || (since > 0 && period > 0 && since % period == 0);
    return isItsTurn && MathUtil::randomNumber(0, 1, Runtime::application().lookRandom()) <= rule["showChance"].toReal();
}

} // namespace olvara

#include "model/vos/GoalVO.h"

namespace olvara {

GoalVO::GoalVO(const Value& row) {
    fromObject(row);
    coins = row["diamonds"].toWhole();
    cash = row["coins"].toWhole();
}

const FieldTable& GoalVO::fields() const {
    static const FieldTable table{field("type", &GoalVO::type),
                                  field("olvaraId", &GoalVO::olvaraId),
                                  field("chestId", &GoalVO::chestId),
                                  field("xp", &GoalVO::xp),
                                  field("coins", &GoalVO::coins),
                                  field("cash", &GoalVO::cash),
                                  field("booster", &GoalVO::booster),
                                  field("creature", &GoalVO::creature),
                                  field("x", &GoalVO::x),
                                  field("y", &GoalVO::y)};
    return table;
}

} // namespace olvara

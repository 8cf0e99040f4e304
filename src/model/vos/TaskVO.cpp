#include "model/vos/TaskVO.h"

#include "core/utils/ObjectUtil.h"
#include "core/utils/StringUtil.h"

namespace olvara {

namespace {

// What the numbers of a task's rate stand for. The other kinds have no pieces of their own.
struct RateNames {
    std::string_view taskType;
    std::vector<std::string> names;
};
const RateNames kRateNames[] = {
    {TaskVO::COLLECT_CRATES_TASK, {"crateRate", "doubleCrateRate"}},
    {TaskVO::COLLECT_TORTOISE_TASK, {"tortoiseRate"}},
    {TaskVO::COLLECT_LADYBUGS_TASK, {"ladybugRate"}},
    {TaskVO::COLLECT_COINS_TASK, {"silverRate", "stumpRate"}},
    {TaskVO::COLLECT_WATER_SPOTS, {"waterBucketRate"}},
    {TaskVO::COLLECT_RASPBERRIES, {"raspberryRate"}},
    {TaskVO::COLLECT_CHICKENS, {"eggRate", "eggShellRate"}},
    {TaskVO::COLLECT_DROP_ITEMS, {"dropItemRate"}},
};

} // namespace

TaskVO::TaskVO(const Value& obj) {
    fromObject(obj);
    if (!obj["columns"].isList())
        columns = StringUtil::explodeNumberArray(obj["columns"].toText());

    const std::vector<std::string> percents = StringUtil::split(rate, ",");
    for (const RateNames& kind : kRateNames)
        if (kind.taskType == taskType)
            for (std::size_t i = 0; i < kind.names.size(); ++i)
                rates[kind.names[i]] = i < percents.size() ? ObjectUtil::toInt(percents[i]) : 0;

    if (taskType == COLLECT_ITEMS_TASK && target == 0)
        target = 1;
}

const FieldTable& TaskVO::fields() const {
    static const FieldTable table{
        field("taskType", &TaskVO::taskType),
        field("target", &TaskVO::target),
        field("amount", &TaskVO::amount),
        field("achieved", &TaskVO::achieved),
        field("columns", &TaskVO::columns),
        field("cap", &TaskVO::cap),
        field("completed", &TaskVO::completed),
        field("rate", &TaskVO::rate),
        field("flyingItemsStatus", &TaskVO::flyingItemsStatus),
        field("flyingLocks", &TaskVO::flyingLocks),
        field("spawned", &TaskVO::spawned),
    };
    return table;
}

} // namespace olvara

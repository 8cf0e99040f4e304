#include "view/tasks/TaskPictures.h"

#include <map>
#include <string_view>

namespace olvara {

std::string flyingTextureName(const TaskVO& task) {
    if (task.taskType == TaskVO::COLLECT_ITEMS_TASK)
        return "gems/gem" + std::to_string(task.target);
    static const std::map<std::string_view, const char*> kPictures{
        {TaskVO::COLLECT_CRATES_TASK, "tasks/blocker"},     {TaskVO::COLLECT_STONES, "tasks/stone1"},
        {TaskVO::COLLECT_MOLES_TASK, "tasks/mole"},         {TaskVO::COLLECT_TORTOISE_TASK, "tasks/snailShell"},
        {TaskVO::COLLECT_LADYBUGS_TASK, "tasks/ladybug"},   {TaskVO::COLLECT_SPIDER_WEBS_TASK, "tasks/virus"},
        {TaskVO::COLLECT_BLUEBERRIES_TASK, "tasks/blueberry"}, {TaskVO::COLLECT_LOCKS, "tasks/locked"},
        {TaskVO::COLLECT_ICES, "tasks/iced"},               {TaskVO::COLLECT_JELLIES, "gems/jelly"},
        {TaskVO::CREATE_JELLIES, "gems/jelly"},             {TaskVO::COLLECT_WATER_SPOTS, "tasks/waterSpot"},
        {TaskVO::COLLECT_FISHES, "tasks/fish"},             {TaskVO::COLLECT_TOADSTOOLS, "tasks/toadstool"},
        {TaskVO::COLLECT_RASPBERRIES, "tasks/raspberry"},   {TaskVO::COLLECT_CHICKENS, "tasks/chicken"},
        {TaskVO::COLLECT_CAGES_TASK, "tasks/cageditem"},    {TaskVO::COLLECT_COINS_TASK, "tasks/logs"},
        {TaskVO::COLLECT_TURN_BOMBS, "tasks/movesBomb"},    {TaskVO::COLLECT_DROP_ITEMS, "tasks/dropItem"},
        {TaskVO::COLLECT_ALL_ITEMS_TASK, "tasks/basket"},   {TaskVO::COLLECT_CBASKETS_TASK, "tasks/cbasket"},
        {TaskVO::COLLECT_SLIMES, "tasks/collectSlimes"},    {TaskVO::COLLECT_WATER_BUCKETS, "tasks/collectWaterBuckets"},
    };
    const auto found = kPictures.find(task.taskType);
    return found == kPictures.end() ? std::string() : found->second;
}

} // namespace olvara

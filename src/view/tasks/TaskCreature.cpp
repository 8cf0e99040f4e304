#include "view/tasks/TaskCreature.h"

#include <map>
#include <string_view>

namespace olvara {

namespace {

const std::map<std::string_view, TaskCreature> kByTask{
    {TaskVO::COLLECT_RASPBERRIES, {.name = "task_cardinal_bird", .target = {-28, -33}, .targetScale = 0.15, .targetDelay = 0.4,
                                   .scale = 1.25}},
    {TaskVO::COLLECT_LADYBUGS_TASK, {.name = "olvara_seal", .target = {40, -8}, .targetScale = 0.01, .targetDelay = 0.1}},
    {TaskVO::COLLECT_CAGES_TASK, {.name = "olvara_clownfish", .target = {-18, -24}, .targetScale = 0.1, .targetDelay = 0.1,
                                  .stopsNested = false, .changesByState = true}},
    {TaskVO::COLLECT_SPIDER_WEBS_TASK, {.name = "olvara_anglerfish", .target = {36, -16}, .targetScale = 0.01, .targetDelay = 0.2}},
    {TaskVO::COLLECT_TOADSTOOLS, {.name = "olvara_penguin", .target = {72, -16}, .targetScale = 0.5, .targetDelay = 0.01}},
    {TaskVO::COLLECT_TURN_BOMBS, {.name = "olvara_pufferFish", .target = {64, -28}, .targetScale = 0.2, .targetDelay = 0.01}},
    {TaskVO::COLLECT_CHICKENS, {.name = "olvara_hammerhead", .target = {32, -16}, .targetScale = 0.3, .targetDelay = 0.03,
                                .stopsNested = false, .flightTime = 3.2}},
    {TaskVO::COLLECT_COINS_TASK, {.name = "olvara_lobster", .target = {-40, 0}, .targetScale = 0.7, .targetDelay = 0.3}},
    {TaskVO::COLLECT_CRATES_TASK, {.name = "olvara_catfish", .target = {36, -18}, .targetScale = 0.3, .targetDelay = 0.35,
                                   .scale = 0.9}},
    {TaskVO::COLLECT_WATER_SPOTS, {.name = "olvara_shrimp", .target = {-30, -12}, .targetScale = 0.1, .targetDelay = 0.1}},
    {TaskVO::COLLECT_TORTOISE_TASK, {.name = "olvara_teacher_turtle", .target = {88, 12}, .targetScale = 1, .targetDelay = 0.001}},
    {TaskVO::COLLECT_JELLIES, {.name = "olvara_octopus", .target = {-44, -23}, .targetScale = 0.1, .targetDelay = 0.2,
                               .scale = 0.9}},
    {TaskVO::CREATE_JELLIES, {.name = "task_bears", .target = {0, -17}, .targetScale = 0.1, .targetDelay = 0.2, .scale = 1.25}},
    {TaskVO::COLLECT_BLUEBERRIES_TASK, {.name = "olvara_jellyfish", .target = {-24, -44}, .targetScale = 0.1, .targetDelay = 0.01,
                                        .flightTime = 3}},
    {TaskVO::COLLECT_FISHES, {.name = "olvara_carwash", .target = {96, -16}, .targetScale = 0.7, .targetDelay = 0.1}},
    {TaskVO::COLLECT_DROP_ITEMS, {.name = "olvara_dolphins", .target = {-84, -108}, .targetScale = 0.4, .targetDelay = 0.1}},
};

// For the pieces of each colour.
const std::map<int, TaskCreature> kByColour{
    {1, {.name = "olvara_main_red", .target = {-8, 0}, .targetScale = 0.3, .targetDelay = 0.1, .changesByState = true,
         .flightTime = 1.5}},
    {2, {.name = "olvara_main_yellow", .target = {-24, -24}, .targetScale = 0.1, .targetDelay = 0.01}},
    {3, {.name = "olvara_main_green", .target = {9, -31}, .targetScale = 0.01, .targetDelay = 0.3, .scale = 0.9}},
    {4, {.name = "olvara_main_blue", .target = {104, -32}, .targetScale = 0.9, .targetDelay = 0.01}},
    {5, {.name = "olvara_main_white", .target = {64, -14}, .targetScale = 0.1, .targetDelay = 0.3}},
    {6, {.name = "olvara_main_purple", .target = {8, -28}, .targetScale = 0.1, .targetDelay = 0.03, .changesByState = true}},
};

template <class Key> const TaskCreature* find(const std::map<Key, TaskCreature>& creatures, const Key& key) {
    const auto found = creatures.find(key);
    return found == creatures.end() ? nullptr : &found->second;
}

} // namespace

const TaskCreature* creatureFor(const TaskVO& task) {
    return task.taskType == TaskVO::COLLECT_ITEMS_TASK ? find(kByColour, task.target) : find(kByTask, std::string_view(task.taskType));
}

} // namespace olvara

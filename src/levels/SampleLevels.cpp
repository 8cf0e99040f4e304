#include "levels/SampleLevels.h"

#include "board/obstacles/Obstacles.h"

#include <algorithm>

namespace olvara {

using namespace board;

namespace {

struct Row {
    std::string_view name;
    std::string_view layout;
    std::vector<TaskPlan> tasks;
    void (*settings)(BoardPlan& plan) = [](BoardPlan&) {};
};

FishPlan fish(Cell cell, const char* type, int direction) { return {cell, type, direction, cellsOfFish(type, direction)}; }

const std::vector<Row>& rows() {
    using enum TaskKind;
    static const std::vector<Row> kRows{
        {"plain", kNineByNine, {collect(1, 15)}},
        {"any piece", kNineByNine, {task(collectAllItems, 90)}},
        {"gaps", "o o - o o o o,o o o o O o o,- o o s o o -,o o - o o O o,o o o o o - o,o o o o o o o", {collect(2, 15)}},
        {"specials", "o _ | + x % o,o x _ | + % o,o o o o o o o,o + % x _ | o,o o o o o o o,o o o o o o o", {collect(1, 60)}},
        {"two colours",
         "o o o o o o,o o o o o o,o o o o o o,o o o o o o",
         {collect(1, 40)},
         [](BoardPlan& plan) { plan.colorWeights = {20, 20, 0, 0, 0, 0}; }},
        {"aid",
         kNineByNine,
         {collect(1, 30), collect(2, 30)},
         [](BoardPlan& plan) {
             plan.colorWeights = {20, 20, 20, 0, 0, 0};
             plan.aid.enabled = true;
             plan.aid.weights = {{"collectItems", 0.5}};
             plan.aid.kick = 10;
             plan.aid.toughSpots = {{{3, 4}, 10, 10}};
         }},
        {"overlays",
         "ou o/ oX o* ou o o,o o/ oX o* o ou o,o ou o o o o o,o* o o/ ou oX o o*,o o o o o o o",
         {task(collectLocks, 3), task(collectIces, 2), task(collectLadybugs, 4)},
         [](BoardPlan& plan) { plan.rates.ladybug = 10; }},
        {"bottles and stones",
         "o o = ~ = o o,o s S $ @ # o,o o o o o o o,= o s o ~ o s,o o o o o o o",
         {task(collectCrates, 5), task(collectStones, 6)},
         [](BoardPlan& plan) { plan.rates.crate = plan.rates.doubleCrate = 8; }},
        {"cages", "o o o o o o o,o V1 o V2 o V o,o o o o o o o,o v o o o v o,o o o o o o o", {task(collectCages, 4)}},
        {"turtles",
         "o o o o o o o,o T o n o T o,o o o o o o o,o o T o T o o,o o o o o o o",
         {task(collectTortoise, 5)},
         [](BoardPlan& plan) { plan.rates.tortoise = 5; }},
        {"sponges and volcanoes",
         "o o o o o o o,o m o f o m o,o o o o o o o,o o f o f o o,o o o o o o o",
         {task(collectToadstools, 12), task(collectStones, 4)}},
        {"covers and fish",
         "oj oJ od oD od oe o,oj oJ od oD od oe o,oj oJ od oD od oe o,o o od od od o o,o o o o o o o",
         {task(collectFishes, 2), task(collectJellies, 4), task(collectSlimes, 8), task(collectWaterSpots, 2)},
         [](BoardPlan& plan) { plan.fish = {fish({0, 2}, "fish2x3", 0), fish({3, 4}, "fish1x2", 1)}; }},
        {"jelly spreads",
         "o o o o o o,o o s o o o,o o o o - o,o o o o o o,o o o o o o",
         {task(createJellies, 20)},
         [](BoardPlan& plan) { plan.createsJelly = true; }},
        {"whirls and ropes",
         "o o o o o o o,o o o o o o o,o o o o o o o,o o o o o o o,o o o o o o o,o o o o o o o",
         {collect(1, 20)},
         [](BoardPlan& plan) {
             plan.spinners = {{{1, 1}, true}, {{3, 4}, false}};
             plan.ropes = {{{0, 3}, kLeft}, {{2, 3}, kDown}, {{4, 2}, kRight}, {{4, 5}, kUp}};
         }},
        {"currents and balls",
         "o q o o o q o,o o o o o o o,o o - - - o o,o o o o o o o,o o o o o o o,o o o o o o o",
         {task(collectDropItems, 3)},
         [](BoardPlan& plan) {
             plan.teleporters = {{{1, 3}, {3, 3}}};
             plan.exitpoints = {{5, 1}, {5, 5}, {5, 3}};
             plan.belts = {{{3, 0}, {3, 1}, {4, 1}, {4, 0}}, {{4, 2}, {4, 3}, {4, 4}, {4, 5}, {4, 6}}};
             plan.rates.dropItem = 5;
             plan.dropItemMax = 2;
         }},
        {"eels and crabs",
         "o o o o o o o,o M o P o M o,o o o o o o o,o o P o o o o,o o o o o o o",
         {task(collectMoles, 2), collect(1, 15)},
         [](BoardPlan& plan) { plan.pigXmoves = 2; }},
        {"jellyfish and dolls",
         "o o o o o o o,o I o i o L o,o o o o o o o,o L o o o i o,o o o o o o o,o o o o o o o",
         {collect(1, 20)},
         [](BoardPlan& plan) {
             plan.minionsThrown = 3;
             plan.minionIntelligence = plan.vdollIntelligence = 100;
             plan.vdollHits = 2;
         }},
        {"ink and cannons",
         "o o o o o o o,o C o c o t:3 o,o o o o o o o,t:7 o c o o o o,o o o o o o o,o o o o o o o",
         {task(collectSpiderwebs, 4), collect(1, 15)},
         [](BoardPlan& plan) { plan.spitterRotation = true; }},
        {"cowfish", "o o o o o o o,o U o o o U o,o o o o s o o,o o o U o o o,o o = o o o o,o o o o o o o", {collect(1, 20)}},
        {"baskets",
         "o o o o o o o,o K)1.3)5.6 K o k2:4 o o,o K K o o o o,o o o o o k1:3 o,o o o o o o o,o o o o o o o",
         {task(collectCBaskets, 3)}},
        {"pods", "o o o o o o o,o W o o o W o,o W o o o W o,o o o o o o o,o o o o o o o", {task(collectBlueberries, 6)}},
        {"items",
         "o E r h H ? B,o E r h H ? B,w w g G b o o,w o g g b G w,E r o h o ? o,o o o o o o o",
         {task(collectCoins, 3), task(collectRaspberries, 2), task(collectChickens, 2), task(collectTurnBombs, 1)},
         [](BoardPlan& plan) {
             plan.bombMoves = 5;
             plan.raspberryMoves = 6;
             plan.rates.stump = plan.rates.silver = plan.rates.golden = plan.rates.waterBucket = plan.rates.raspberry = 4;
             plan.rates.egg = plan.rates.eggShell = plan.rates.magicBall = plan.rates.movesBomb = 4;
         }},
        {"boss",
         "o o o o o o o,o o o o o o o,o o A:4 A o o o,o o A A o o o,o o o o o o o,o o o o o o o",
         {collect(1, 1), collect(2, 1)},
         [](BoardPlan& plan) {
             plan.isBoss = true;
             plan.bossHits = 10;
             plan.bossThrow = {"stone1", "blocker", "iced", ""};
             plan.bossThrowRate = 100;
         }},
        {"cocoons",
         kNineByNine,
         {collect(1, 15)},
         [](BoardPlan& plan) {
             plan.level = kSnowballLesson;
             plan.snowBallDropNumber = 2;
             plan.snowBallMeltMoves = 3;
         }},
        {"the first pod",
         "o o o o o o o o o,o o o o o o o o o,o o o W o o o o o,o o o W o o o o o,o o o o o o o o o,o o o o o o o o o",
         {task(collectBlueberries, 3)},
         [](BoardPlan& plan) { plan.level = kBucketLesson; }},
        {"no move", "o o,o o", {collect(1, 5)}},
        {"five goals", kNineByNine, {collect(1, 5), collect(2, 5), collect(3, 5), collect(4, 5), collect(5, 5)}},
        {"all at once",
         "o C o t:5 o P o M o,o T o n o I o L o,o/ o* oX = ~ s # V1 v,oj oJ od oD oe ou m f U,o o o o o o o o o,"
         "E r h H ? B w g G,o o o o o o o o o,o W o o k1:3 o o o o,o W o o o o o o o,o o o o o o o o o",
         {collect(1, 20), task(collectSpiderwebs, 2), task(collectMoles, 1), task(collectCages, 1)},
         [](BoardPlan& plan) {
             plan.minionsThrown = plan.vdollHits = plan.pigXmoves = 2;
             plan.bombMoves = plan.raspberryMoves = 5;
             plan.snowBallDropNumber = 1;
             plan.snowBallMeltMoves = 2;
             plan.spinners = {{{5, 0}, true}};
             plan.belts = {{{9, 0}, {9, 1}, {9, 2}, {9, 3}, {9, 4}, {9, 5}, {9, 6}, {9, 7}, {9, 8}}};
         }},
    };
    return kRows;
}

} // namespace

BoardPlan levelOf(std::string_view layout) {
    BoardPlan plan;
    plan.level = 1;
    plan.colorWeights = {20, 20, 20, 20, 20, 0};
    plan.moves = {20};
    plan.scoring.points.fill(10);
    plan.scoring.multipliers = {0, 1, 2, 3};
    plan.scoring.areaBombCoins = 2;
    plan.scoring.rowColumnBombCoins = 2;
    plan.scoring.crossBombCoins = 10;
    plan.scoring.colorBombCoins = 10;
    while (!layout.empty()) {
        auto& row = plan.rows.emplace_back();
        std::string_view line = layout.substr(0, layout.find(','));
        layout.remove_prefix(std::min(line.size() + 1, layout.size()));
        while (!line.empty()) {
            const std::string_view cell = line.substr(0, line.find(' '));
            line.remove_prefix(std::min(cell.size() + 1, line.size()));
            row.push_back(CellPlan::fromCode(cell));
        }
    }
    return plan;
}

TaskPlan collect(Colour colour, int amount) {
    TaskPlan plan = task(TaskKind::collectItems, amount);
    plan.target = colour;
    return plan;
}

TaskPlan task(TaskKind kind, int amount) {
    TaskPlan plan;
    plan.kind = kind;
    plan.amount = amount;
    return plan;
}

std::vector<SampleLevel> sampleLevels() {
    std::vector<SampleLevel> levels;
    for (const Row& row : rows()) {
        BoardPlan plan = levelOf(row.layout);
        plan.tasks = row.tasks;
        row.settings(plan);
        levels.push_back({row.name, std::move(plan)});
    }
    return levels;
}

} // namespace olvara

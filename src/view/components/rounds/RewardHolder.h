#pragma once

#include "platform/display/Container.h"
#include "platform/value/Value.h"

#include <string>

namespace olvara {

// One prize of a gift box on its plate: diamonds, a time without losing lives, or boosters.
class RewardHolder : public Container {
public:
    RewardHolder(const std::string& iconName, int amount);

    // All prizes of a box side by side, around the row's own middle. rewards: {coins, lives: seconds, helpers: [{helper, amount}]}
    static Ref<Container> row(const Value& rewards, double distance);
};

} // namespace olvara

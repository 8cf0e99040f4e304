#pragma once

#include "events/SkitEvent.h"
#include "platform/base/Random.h"
#include "platform/value/Value.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace olvara {

// What fish can talk about. A skit is a few lines that one fish speaks; the further the player is, the more of them are told.
class SkitBook {
public:
    using Skit = std::vector<std::string>; // the keys of its lines

    // exists: is there a text for the key? "general_2_1" is the first line of the second skit about this and that.
    explicit SkitBook(const std::function<bool(const std::string& key)>& exists);

    // Takes one by chance. settings: the game data's CONFIG. Empty where nothing is known of the kind.
    Skit choose(const std::string& kind, int completedLevels, const Value& settings, Random& chance) const;

private:
    std::map<std::string, std::vector<Skit>> skits; // by kind
};

} // namespace olvara

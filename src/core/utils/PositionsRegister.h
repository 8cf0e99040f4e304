#pragma once

#include "platform/base/Geometry.h"

#include <map>
#include <optional>
#include <string>

namespace olvara {

// Places on the stage that one view tells and another flies things to, such as "taskBubble0".
class PositionsRegister {
public:
    static void registerPosition(const std::string& id, Point place) { places[id] = place; }
    static std::optional<Point> getPosition(const std::string& id) {
        const auto found = places.find(id);
        return found == places.end() ? std::nullopt : std::optional(found->second);
    }

private:
    inline static std::map<std::string, Point> places;
};

} // namespace olvara

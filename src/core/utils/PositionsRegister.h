#pragma once

#include "platform/display/DisplayObject.h"

#include <map>
#include <optional>
#include <string>

namespace olvara {

// Places on the stage that one view tells and another flies things to, such as "taskBubble0". A place moves with the object on which it
// was told.
class PositionsRegister {
public:
    static void registerPosition(const std::string& id, const DisplayObject& object, Point place) {
        places[id] = {Weak<const DisplayObject>(&object), place};
    }
    static std::optional<Point> getPosition(const std::string& id) {
        const auto found = places.find(id);
        const auto object = found == places.end() ? nullptr : found->second.object.lock();
        return object && object->stage() ? std::optional(object->localToGlobal(found->second.point)) : std::nullopt;
    }

private:
    struct Place {
        Weak<const DisplayObject> object;
        Point point;
    };
    inline static std::map<std::string, Place> places;
};

} // namespace olvara

#pragma once

#include "core/vos/GenericVO.h"
#include "events/SceneId.h"

namespace olvara {

// One of the player's underwater scenes.
class OlvaraVO : public GenericVO {
public:
    OlvaraVO(SceneId sceneId, int cleaned) : id(sceneId), lastCleaned(cleaned) {}

    SceneId id;
    int completedLevels = 0;
    int totalLevels = 0;
    int lastCleaned; // unix seconds

    const FieldTable& fields() const override {
        static const FieldTable table{field("id", &OlvaraVO::id), field("completedLevels", &OlvaraVO::completedLevels),
                                      field("totalLevels", &OlvaraVO::totalLevels), field("lastCleaned", &OlvaraVO::lastCleaned)};
        return table;
    }
};

} // namespace olvara

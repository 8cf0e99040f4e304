#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// One of the player's underwater scenes. Its id is 1000 and the scene's number.
class OlvaraVO : public GenericVO {
public:
    static constexpr int FIRST_ID = 1001;
    static constexpr int ID_OFFSET = 1000;

    OlvaraVO(int sceneId, int cleaned) : id(sceneId), lastCleaned(cleaned) {}

    int id;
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

#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// A little something that lives on the level map: on one spot, here and there in an area, or walking about in it.
class MapAnimationVO2 : public GenericVO {
public:
    static constexpr int kNoPlace = -10000;

    explicit MapAnimationVO2(const Value& obj = {}) { fromObject(obj); }

    std::string id;
    std::string type; // the animation's name
    int x = kNoPlace, y = kNoPlace; // the spot, in the map's row
    int x0 = 0, y0 = 0, x1 = 0, y1 = 0; // the area
    int speed = 0; // pixels a second when it walks
    bool irregular = false; // stays on its spot
    bool irregularDynamic = false; // turns up at another place each time
    bool reverted = false; // its picture looks to the left
    bool allowRevert = false; // looks to either side when it turns up
    int zOrder = 10000;
    std::vector<double> delay; // seconds between two appearances, least and most
    std::vector<double> idleCount; // plays in a row
    std::vector<double> deltaX, deltaY; // of a step

    const FieldTable& fields() const override;
};

} // namespace olvara

#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// A little something that lives on the level map: it stands in a place, or shows up and wanders in an area.
class MapAnimationVO2 : public GenericVO {
public:
    static constexpr int kNoPlace = -10000;

    explicit MapAnimationVO2(const Value& obj = {}) { fromObject(obj); }

    std::string id;
    std::string type; // the animation's name
    int x = kNoPlace, y = kNoPlace; // a fixed place in the map's row
    int x0 = 0, y0 = 0, x1 = 0, y1 = 0; // or an area
    int speed = 0; // pixels a second when it wanders
    bool irregular = false; // comes back at another place of the area each time
    bool irregularDynamic = false; // wanders
    bool reverted = false; // mirrored
    bool allowRevert = false; // mirrored now and then
    int zOrder = 10000;
    std::vector<double> delay; // seconds between two appearances, least and most
    std::vector<double> idleCount; // plays in a row
    std::vector<double> deltaX, deltaY; // of a step

    const FieldTable& fields() const override;
};

} // namespace olvara

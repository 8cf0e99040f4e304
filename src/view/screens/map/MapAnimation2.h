#pragma once

#include "core/ui/ClipProxy.h"
#include "model/vos/MapAnimationVO2.h"
#include "platform/time/Timers.h"

#include <functional>

namespace olvara {

// A small creature of the map. Its record says how it lives: on one spot, here and there in an area, or walking about in it. Only those
// that are seen are awake.
class MapAnimation2 : public Container {
public:
    // row: the upper left corner of its row; all places of the record count from there.
    MapAnimation2(const Ref<MapAnimationVO2>& record, Point row);

    const MapAnimationVO2& vo() const { return *record; }
    const Ref<ClipProxy>& anim() const { return figure; } // nothing where its clip is unknown

    Point place() const { return figure ? figure->position() : row; } // on the map

    void enabled(); // fades in where it fell asleep, and begins anew
    void disabled();

private:
    void appear();
    void live();
    void turnUp();
    void idle();
    void walk();
    void rest();
    void lookAbout(int times);
    void pauseThen(std::function<void()> go);
    Point spotInArea() const;

    const Ref<MapAnimationVO2> record;
    const Point row;
    Ref<ClipProxy> figure;
    Timers::Id pause = 0;
    bool sleeps = false;
};

} // namespace olvara

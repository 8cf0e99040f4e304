#pragma once

#include "olvara/model/vos/OlvaraItemVO.h"
#include "olvara/model/vos/StoreItemVO.h"

namespace olvara {

// Where a plant or decoration stands on the backdrop. The shop's catalogue has a place for each copy that a scene can hold;
// one that the player has moved stands where he left it.
struct DecorationPlace {
    Point position;
    int layer = 0; // higher ones lie in front
    double scaleX = 1, scaleY = 1;

    // squeeze: how much narrower than high the backdrop shows its pixels. The things stand half against it, so that they neither
    // look thin nor slide off what they stand on.
    static double heightAt(double squeeze) { return 1 - (1 - squeeze) / 2; }

    // copy: counted from 1 over those of the type that stand already.
    static DecorationPlace of(const OlvaraItemVO& item, const StoreItemVO& entry, std::size_t copy, double squeeze) {
        DecorationPlace place;
        if (copy <= entry.allPositions.size()) {
            const double scale = entry.allScales[copy - 1];
            place = {entry.allPositions[copy - 1], entry.allLayers[copy - 1], scale, std::abs(scale) * heightAt(squeeze)};
            if (item.x != 0 && item.y != 0)
                place.position = {static_cast<double>(item.x), static_cast<double>(item.y)};
        }
        if (item.flip != 0)
            place.scaleX = -place.scaleX;
        return place;
    }
};

} // namespace olvara

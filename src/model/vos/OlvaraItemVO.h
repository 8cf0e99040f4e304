#pragma once

#include "core/vos/GenericVO.h"
#include "events/SceneId.h"

namespace olvara {

// A fish, a plant or a decoration that somebody owns, in the scene where it lives.
class OlvaraItemVO : public GenericVO {
public:
    static constexpr const char* FISH = "fish";
    static constexpr const char* PLANT = "plant";
    static constexpr const char* DECORATION = "decoration";

    // Marks of the present layout: plants and decorations carry this name, fish this x.
    static constexpr const char* LAYOUT_NAME = "1.1";
    static constexpr int LAYOUT_X = 1;

    // Nothing for an entry that is no item.
    static Ref<OlvaraItemVO> fromArray(const Value& entry);
    Value toArray() const;
    static std::string categoryOf(const std::string& type); // by its first letter; empty for an unknown one

    bool isFish() const { return category == FISH; }
    bool isPlantOrDecoration() const { return category == PLANT || category == DECORATION; }
    bool hasPresentLayout() const { return isPlantOrDecoration() ? name == LAYOUT_NAME : x == LAYOUT_X; }

    int id = 0;
    std::string type;
    std::string category;
    SceneId olvara; // the scene where it lives
    int x = 0, y = 0;
    double scale = 1;
    int flip = 0;         // 1: mirrored
    int fedTimestamp = 0; // unix seconds
    std::string name = "Bubbles";

    // How the fish swims; out of the shop's catalogue.
    double angle = 1, swimSpeed = 1, animationSpeed = 1;

    const FieldTable& fields() const override;
};

} // namespace olvara

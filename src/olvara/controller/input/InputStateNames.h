#pragma once

namespace olvara {

// How the underwater scene takes touches.
struct InputStateNames {
    static constexpr const char* INACTIVE = "inactive";     // panels are open
    static constexpr const char* WAITING = "waiting";       // as usual: fish dart away, decorations can be moved
    static constexpr const char* EDITING = "editing";       // a panel is just opening
    static constexpr const char* FEEDING_FISH = "feeding_fish";
    static constexpr const char* SELLING_FISH = "selling_fish";
    static constexpr const char* CLEANING_OLVARA = "cleaning_olvara";
    static constexpr const char* DECORATION_SELECTED = "decoration_selected";
    static constexpr const char* DECORATION_DRAGGING = "decoration_dragging"; // what the state of open panels answers to
};

} // namespace olvara

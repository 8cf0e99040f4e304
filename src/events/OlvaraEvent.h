#pragma once

#include "core/events/GenericEvent.h"
#include "events/SceneId.h"

namespace olvara {

// Life in the underwater scene: its fish and decorations, feeding, cleaning, chests.
class OlvaraEvent : public GenericEvent {
public:
    static constexpr const char* OLVARA_READY = "olvaraReady";
    static constexpr const char* CHANGE_OLVARA = "changeOlvara";
    static constexpr const char* STATE_CHANGED = "stateChanged";
    static constexpr const char* SELECT_DECORATION = "selectDecoration";
    static constexpr const char* DESELECT_DECORATION = "deselectDecoration";
    static constexpr const char* ADD_ITEM = "addItem";
    static constexpr const char* REMOVE_ITEM = "removeItem";
    static constexpr const char* ALTER_ITEM = "alterItem";
    static constexpr const char* ITEM_LOAD_COMPLETE = "itemLoadComplete";
    static constexpr const char* DROP_FOOD = "dropFood";
    static constexpr const char* FISH_FULL = "fishFull";
    static constexpr const char* ALL_FISH_FULL = "allFishFull";
    static constexpr const char* FISH_HUNGRY = "fishHungry";
    static constexpr const char* OLVARA_CLEAN = "olvaraClean";
    static constexpr const char* UNLOCK_SPECIAL_CREATURE = "unlockSpecialCreature";
    static constexpr const char* BEGIN_DECORATION_DRAG = "beginDecorationDrag";
    static constexpr const char* BACKGROUND_LOAD_COMPLETE = "backgroundLoadComplete";
    static constexpr const char* READY_TO_LOAD = "readyToLoad";
    static constexpr const char* FREE_FISH = "freeFish";
    static constexpr const char* OPEN_CHEST = "openChest";
    static constexpr const char* CENTER_ON_CHEST = "centerOnChest";
    static constexpr const char* BUY_ITEM = "buyItem";
    static constexpr const char* UPDATE_CONFIGURABLES = "updateConfigurables";
    static constexpr const char* REFRESH_LEVEL_PANEL = "refreshLevelPanel";
    static constexpr const char* TAP_OUTSIDE = "tapOutside"; // opened tooltips and bars close

    explicit OlvaraEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    Value olvara;     // the Olvara
    Value olvaraItem; // the OlvaraItemVO
    Value decoration; // the Decoration
    SceneId olvaraId; // of the scene to show
    Value fish;       // the Fish
    Value storeFish;  // the AnimatedPreviewFish
    std::string state;
    Value chests; // a list of GoalVO
    std::string itemName;
    int time = 0; // milliseconds that loading took
    int xp = 0;

    const FieldTable& fields() const override;
};

} // namespace olvara

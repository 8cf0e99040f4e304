#pragma once

namespace olvara {

// What the parts of a board tell each other. These events travel on the board itself and carry loose data; what each brings
// stands beside it.
class BoardEvent {
public:
    BoardEvent() = delete;

    static constexpr const char* START_ENGINE = "startEngine"; // userAction: a move of the player
    static constexpr const char* BOARD_STABLE = "boardStable";

    // Removals. gems; userTriggered, scoreType, removedByDragon, removedByBull, color
    static constexpr const char* REMOVE_GEMS = "removeGems";
    static constexpr const char* COMPACT_GEMS = "compactGems"; // gems, matchedGem, gemType, matchType, userTriggered
    static constexpr const char* SMASH_GEM = "smashGem";       // gem
    static constexpr const char* GEM_DESTROYED = "gemDestroyed"; // gem; its removal has ended

    // Blasts. gem: the special piece that goes off
    static constexpr const char* WRAPPED_BLOW = "wrappedBlow"; // color, radius
    static constexpr const char* X_BLOW = "xBlow";             // radius, color
    static constexpr const char* STRIPED_BLOW = "stripedBlow"; // direction: "row", "column"
    static constexpr const char* STRIPED_DIRECTED_BLOW = "stripedDirectedBlow"; // otherGem, rows, columns, direction
    static constexpr const char* COLOR_BLOW = "colorBlow";                      // color, colorCombo
    static constexpr const char* BLOW_X_ROW = "blowXRow";                       // gem2, slowFactor
    static constexpr const char* BLOW_X_COLUMN = "blowXColumn";                 // gem2, slowFactor
    static constexpr const char* BLOW_ALL = "blowAll";
    static constexpr const char* TRANSFORM_AND_EXPLODE = "transformAndExplode"; // type, color, otherGem
    static constexpr const char* TRANSFORM_5X5_AND_EXPLODE = "transform5x5AndExplode";

    static constexpr const char* HIT_COLOR_BASKET_ANIMATED = "hitColorBasketAnimated"; // gem, basket
    static constexpr const char* PREPARE_BULLS = "boardEvent::prepareBulls";           // gem: the one that the player moved

    // The only one on the bus of the application: the pieces left at the end of a level begin to go off.
    static constexpr const char* MOVES_CONVERTED_TO_BOMBS = "movesConvertedToBombs";
};

} // namespace olvara

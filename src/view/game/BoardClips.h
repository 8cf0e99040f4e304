#pragma once

namespace olvara {

// The animation bundles of the board: pieces and obstacles, blasts, boosters. They are loaded once, when a level or the hub first
// wants them; without them the board shows still pictures.
class BoardClips {
public:
    static constexpr const char* BOARD = "Board";
    static constexpr const char* BOMBS = "bomb_animations";
    static constexpr const char* HELPERS = "Helpers";
    static constexpr const char* WAND = "anima";
    static constexpr const char* BABY = "olvara_babyTurtle"; // that nests throw; nothing waits for it

    // Loads what is neither there nor on its way. "GameEvent::boardEffectsReady" tells when pieces and blasts have come.
    static void load();
    static bool bombsLoaded();
    static bool allLoaded();
};

} // namespace olvara

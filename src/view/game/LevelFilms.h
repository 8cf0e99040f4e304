#pragma once

#include "platform/base/Hold.h"

#include <functional>

namespace olvara {

// The films at the end of a level: the finale, "level complete" and its opposite. They are loaded while the player plays.
struct LevelFilms {
    // The bundle of the won level's film; the other clips of a level's end are in the second one.
    static constexpr const char* WIN_BUNDLE = "ending_animations1";
    static constexpr const char* FAIL_BUNDLE = "ending_animations2";

    // "GameEvent::winEffectsReady" and "GameEvent::endingEffectsReady" tell when they are there.
    static void loadWinAnimations();
    static void loadEndingAnimations();
    static bool winAnimationsReady();
    static bool animationsReady();

    // The goals are reached, and moves are left to become blasts.
    static void playFinale();

    // Shows one over the dimmed screen, until the hold ends. Nothing where it isn't loaded.
    static Hold play(bool won, const std::function<void()>& whenOver);
};

} // namespace olvara

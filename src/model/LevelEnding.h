#pragma once

#include "platform/clip/Clip.h"
#include "platform/time/Timers.h"

#include <string>
#include <vector>

namespace olvara {

// The film between a level's last moment and the way back to the hub: "level complete", or the opposite. Without a screen, or
// while the film is not loaded, it is a pause of the same kind. Then its events go out.
class LevelEnding : public Counted {
public:
    // Load a film once and keep it; "GameEvent::winEffectsReady" and "GameEvent::endingEffectsReady" tell when it is there.
    static void loadWinAnimations();
    static void loadEndingAnimations();
    static bool winAnimationsReady();
    static bool animationsReady();
    static Ref<ClipBundle> clipEndingBundle2(); // the lost level's; the last bombs of a level are in it too
    static void forgetAnimations();             // for the end of the program and tests

    // Sends the events when the film is over; at once when the player has left the level.
    void show(const std::string& ending, std::vector<Ref<Event>> events);

private:
    void play(const Ref<ClipBundle>& bundle, const std::string& timeline);
    void finish();

    std::vector<Ref<Event>> events;
    Ref<Clip> clip;
    Timers::Id fallback = 0;
};

} // namespace olvara

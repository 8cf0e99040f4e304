#pragma once

#include "platform/clip/Clip.h"
#include "platform/time/Timers.h"

#include <string>
#include <vector>

namespace olvara {

// The film between a level's last moment and the way back to the hub: "level complete", or the opposite. While it is not
// loaded, and in a game without a screen, there is a pause instead. Then the news of the end go out.
class LevelEnding : public Counted {
public:
    // Films of won and lost levels; the other clips of a level's end are in the second bundle.
    static constexpr const char* WIN_BUNDLE = "ending_animations1";
    static constexpr const char* FAIL_BUNDLE = "ending_animations2";

    // At once when the player has left the level.
    void show(const std::string& ending, std::vector<Ref<Event>> newsOfEnd);

private:
    void play(const Ref<Clip>& film);
    void finish();

    std::vector<Ref<Event>> news;
    Ref<Clip> clip;
    Timers::Id latestEnd = 0;
};

} // namespace olvara

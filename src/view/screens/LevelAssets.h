#pragma once

#include <functional>

namespace olvara {

// What a level needs before it can start: its pictures, the board's clips, the films of its end, the background. Each look begins to
// load the first thing that is missing. Whatever comes late or never, there is another look, and after enough of them an end.
class LevelAssets {
public:
    enum class Answer { ready, loading, missing }; // missing: it has been tried often enough

    Answer look(int levelNo, std::function<void()> lookAgain); // which is called when something has come or failed
    void forgetAttempts() { attempts = 0; }
    static void unload(); // what only levels show leaves the memory; the next one brings it back

private:
    int attempts = 0; // since the screen was last left, for all things together
};

} // namespace olvara

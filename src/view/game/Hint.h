#pragma once

#include "board/Attempt.h"
#include "platform/time/Tweens.h"

#include <functional>

namespace olvara {

class GemView;

// Shows a move to a player who looks for one: two pieces lean towards each other until the board is touched.
class Hint {
public:
    Hint(Tweens& motion, std::function<GemView*(board::Cell)> viewOf) : motion(motion), viewOf(std::move(viewOf)) {}
    ~Hint() { stop(); }

    void start(const board::Attempt& attempt); // some seconds from now
    void stop();

private:
    void show(const board::Attempt& attempt);
    void nudge(const board::Move& move); // again and again
    void lean(board::Cell cell, board::Cell to);

    Tweens& motion;
    const std::function<GemView*(board::Cell)> viewOf;
    Ref<Tween> waiting;
    std::vector<std::pair<Ref<GemView>, Point>> leaning; // with their places
};

} // namespace olvara

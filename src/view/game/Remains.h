#pragma once

#include "board/News.h"
#include "platform/display/Container.h"

namespace olvara {

// What is seen of a piece that goes to pieces: splinters of its own or a puff of foam, and dust in its colour.
class Remains {
public:
    // Behind the piece. Answers how many seconds they fly; 0: there are no such pictures.
    static double scatter(Container& piece, const board::Look& look);

    static void puffDust(const Container& piece, board::Colour colour);
};

} // namespace olvara

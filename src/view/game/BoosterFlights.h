#pragma once

#include "board/News.h"
#include "platform/display/Container.h"

#include <functional>

namespace olvara {

// The boosters that were chosen before a level fly in from the right: onto the pieces that they change, or to the moves. At the end
// of a won level the moves that are left fly from their counter onto pieces. When they land the rules decide; this shows it.
class BoosterFlights {
public:
    // Listens as long as the screen lives. movesPlace: where the moves are counted, on the stage.
    static void showOn(const Ref<Container>& screen, std::function<Point()> movesPlace);
};

} // namespace olvara

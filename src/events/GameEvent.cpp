#include "events/GameEvent.h"

namespace olvara {

const FieldTable& GameEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("level", &GameEvent::level),
        field("boosters", &GameEvent::boosters),
        field("lockBoard", &GameEvent::lockBoard),
        field("endType", &GameEvent::endType),
        field("score", &GameEvent::score),
        field("stars", &GameEvent::stars),
        field("movesLeftIncrease", &GameEvent::movesLeftIncrease),
        field("action", &GameEvent::action),
        field("finishedAllTasks", &GameEvent::finishedAllTasks),
        field("value", &GameEvent::value),
        field("preventAwarding", &GameEvent::preventAwarding),
        field("booked", &GameEvent::booked),
        field("coins", &GameEvent::coins),
        field("pos", &GameEvent::pos),
        field("extraTime", &GameEvent::extraTime),
        field("isBot", &GameEvent::isBot),
        field("color", &GameEvent::color),
        field("taskType", &GameEvent::taskType),
        field("newRate", &GameEvent::newRate),
    });
    return table;
}

} // namespace olvara

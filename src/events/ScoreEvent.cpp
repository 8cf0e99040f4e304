#include "events/ScoreEvent.h"

namespace olvara {

const FieldTable& ScoreEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("pos", &ScoreEvent::pos),
        field("score", &ScoreEvent::score),
        field("boss", &ScoreEvent::boss),
        field("color", &ScoreEvent::color),
        field("taskUpdate", &ScoreEvent::taskUpdate),
        field("taskType", &ScoreEvent::taskType),
    });
    return table;
}

} // namespace olvara

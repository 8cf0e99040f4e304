#include "events/ScoreEvent.h"

namespace olvara {

const FieldTable& ScoreEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("pos", &ScoreEvent::pos),
        field("score", &ScoreEvent::score),
        field("boss", &ScoreEvent::boss),
        field("row", &ScoreEvent::row),
        field("column", &ScoreEvent::column),
        field("color", &ScoreEvent::color),
        field("countMult", &ScoreEvent::countMult),
        field("flyDelay", &ScoreEvent::flyDelay),
        field("taskUpdate", &ScoreEvent::taskUpdate),
        field("taskType", &ScoreEvent::taskType),
        field("gemType", &ScoreEvent::gemType),
        field("gems", &ScoreEvent::gems),
        field("gem", &ScoreEvent::gem),
        field("fish", &ScoreEvent::fish),
    });
    return table;
}

} // namespace olvara

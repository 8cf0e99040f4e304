#include "events/IBoosterEvent.h"

namespace olvara {

const FieldTable& IBoosterEvent::fields() const {
    static const FieldTable table(Event::fields(), {field("column", &IBoosterEvent::column),
                                                    field("row", &IBoosterEvent::row),
                                                    field("pos", &IBoosterEvent::pos),
                                                    field("posTo", &IBoosterEvent::posTo),
                                                    field("color", &IBoosterEvent::color),
                                                    field("gem", &IBoosterEvent::gem),
                                                    field("targetGem", &IBoosterEvent::targetGem),
                                                    field("matchedGem", &IBoosterEvent::matchedGem),
                                                    field("gems", &IBoosterEvent::gems),
                                                    field("gemType", &IBoosterEvent::gemType),
                                                    field("action", &IBoosterEvent::action),
                                                    field("userTriggered", &IBoosterEvent::userTriggered),
                                                    field("charged", &IBoosterEvent::charged),
                                                    field("fly", &IBoosterEvent::fly),
                                                    field("amount", &IBoosterEvent::amount),
                                                    field("gemsNum", &IBoosterEvent::gemsNum)});
    return table;
}

} // namespace olvara

#include "events/ProductEvent.h"

namespace olvara {

const FieldTable& ProductEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("productId", &ProductEvent::productId),
        field("failureCode", &ProductEvent::failureCode),
    });
    return table;
}

} // namespace olvara

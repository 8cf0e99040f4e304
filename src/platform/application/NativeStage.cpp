#include "platform/application/NativeStage.h"

namespace olvara {

const FieldTable& NativeEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("key", &NativeEvent::key),
        field("wheel", &NativeEvent::wheel),
        field("text", &NativeEvent::text),
    });
    return table;
}

void NativeStage::cover(Ref<Picture> picture, Rectangle place) {
    covering = std::move(picture);
    coveringPlace = place;
}

} // namespace olvara

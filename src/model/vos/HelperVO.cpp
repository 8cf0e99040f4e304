#include "model/vos/HelperVO.h"

namespace olvara {

const FieldTable& HelperVO::fields() const {
    static const FieldTable table{
        field("name", &HelperVO::name),
        field("type", &HelperVO::type),
        field("minLevel", &HelperVO::minLevel),
        field("cost", &HelperVO::cost),
        field("currency", &HelperVO::currency),
        field("allowAsGift", &HelperVO::allowAsGift),
        field("amount", &HelperVO::amount),
        field("cooldown", &HelperVO::cooldown),
        field("params", &HelperVO::params),
        field("modes", &HelperVO::modes),
        field("temporaryCost", &HelperVO::temporaryCost),
        field("inPackage", &HelperVO::inPackage),
        field("realAmount", &HelperVO::realAmount),
    };
    return table;
}

} // namespace olvara

#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// A conveyor belt of a board.
class BeltVO : public GenericVO {
public:
    explicit BeltVO(const Value& obj = {}) { fromObject(obj); }

    Value segments; // its cells in their order, each {row, column}

    const FieldTable& fields() const override {
        static const FieldTable table{field("segments", &BeltVO::segments)};
        return table;
    }
};

} // namespace olvara

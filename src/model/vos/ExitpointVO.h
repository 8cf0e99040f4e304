#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// A cell through which drop items leave the board.
class ExitpointVO : public GenericVO {
public:
    explicit ExitpointVO(const Value& obj = {}) { fromObject(obj); }

    int col = 0, row = 0;

    const FieldTable& fields() const override {
        static const FieldTable table{field("col", &ExitpointVO::col), field("row", &ExitpointVO::row)};
        return table;
    }
};

} // namespace olvara

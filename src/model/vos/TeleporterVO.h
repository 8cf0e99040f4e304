#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// Two cells of a board: what stands in the entry goes on to the exit as soon as that is free.
class TeleporterVO : public GenericVO {
public:
    explicit TeleporterVO(const Value& obj = {}) { fromObject(obj); }

    int entryRow = 0, entryColumn = 0;
    int exitRow = 0, exitColumn = 0;

    const FieldTable& fields() const override {
        static const FieldTable table{
            field("entryRow", &TeleporterVO::entryRow),
            field("entryColumn", &TeleporterVO::entryColumn),
            field("exitRow", &TeleporterVO::exitRow),
            field("exitColumn", &TeleporterVO::exitColumn),
        };
        return table;
    }
};

} // namespace olvara

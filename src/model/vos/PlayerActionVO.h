#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// One thing that the player did in a level, for a recording of it.
class PlayerActionVO : public GenericVO {
public:
    explicit PlayerActionVO(const Value& initObj = {}) { fromObject(initObj); }

    std::string action;
    int color = 0;
    std::string type; // of a task
    int moves = 0;    // left
    int scores = 0;
    int time = 0;        // milliseconds since the action before
    int taskCounter = 0; // how many the task still needs

    const FieldTable& fields() const override {
        static const FieldTable table{
            field("action", &PlayerActionVO::action),
            field("color", &PlayerActionVO::color),
            field("type", &PlayerActionVO::type),
            field("moves", &PlayerActionVO::moves),
            field("scores", &PlayerActionVO::scores),
            field("time", &PlayerActionVO::time),
            field("taskCounter", &PlayerActionVO::taskCounter),
        };
        return table;
    }
};

} // namespace olvara

#pragma once

#include "platform/value/Record.h"

namespace olvara {

// Base of the records that are filled from game data, server answers and stored copies, and turned back into data.
class GenericVO : public Record {
public:
    void fromObject(const Value& data) { copyFrom(data); }
    Value toObject() const { return toValue(); }
};

} // namespace olvara

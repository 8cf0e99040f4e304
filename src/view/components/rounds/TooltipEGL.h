#pragma once

#include "core/ui/ToolTip.h"
#include "platform/value/Value.h"

namespace olvara {

// Shows what is in a gift box that still has to be reached.
class TooltipEGL : public ToolTip {
public:
    explicit TooltipEGL(const Value& rewards) : rewards(rewards) {}

protected:
    void createChildren() override;

private:
    const Value rewards;
};

} // namespace olvara

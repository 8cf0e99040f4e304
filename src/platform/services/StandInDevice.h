#pragma once

#include "platform/services/Outcomes.h"
#include "platform/services/Services.h"

namespace olvara {

// The simulated phone. Settings may carry its own record under "deviceRecord".
class StandInDevice : public DeviceService {
public:
    StandInDevice(const Outcomes& outcomes, const Value& settings);

    bool supported() const override { return !outcomes.is("device", "none"); }
    const DeviceRecord& record() const override;
    const std::string& systemText() const override { return record().systemText; }

private:
    const Outcomes& outcomes;
    mutable DeviceRecord now;
    Value changes;
};

} // namespace olvara

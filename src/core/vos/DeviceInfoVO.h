#pragma once

#include "core/vos/GenericVO.h"

#include <string>

namespace olvara {

struct DeviceRecord;

// The phone that the game runs on. All texts stay empty where the system doesn't tell.
class DeviceInfoVO : public GenericVO {
public:
    std::string os, manufacturer, model, name;

    void fillFromDevice(const DeviceRecord& device);
    const FieldTable& fields() const override;
};

} // namespace olvara

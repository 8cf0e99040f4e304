#include "core/vos/DeviceInfoVO.h"

#include "platform/services/Services.h"

namespace olvara {

void DeviceInfoVO::fillFromDevice(const DeviceRecord& device) {
    os = device.os;
    manufacturer = device.manufacturer;
    model = device.model;
    name = device.name;
}

const FieldTable& DeviceInfoVO::fields() const {
    static const FieldTable table{
        field("os", &DeviceInfoVO::os),
        field("manufacturer", &DeviceInfoVO::manufacturer),
        field("model", &DeviceInfoVO::model),
        field("name", &DeviceInfoVO::name),
    };
    return table;
}

} // namespace olvara

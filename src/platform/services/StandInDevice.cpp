#include "platform/services/StandInDevice.h"

#include <map>

namespace olvara {

namespace {

const std::map<std::string, DeviceRecord, std::less<>> kPhones{
    {"android",
     {"Samsung", "SM-G990B", "Android 13", "phone", "olvara-phone-1", "Linux 5.10 Android", 2340, 1080, 421, {"02:00:00:4F:4C:01"}}},
    {"amazon", {"Amazon", "KFTRWI", "Fire OS 8", "tablet", "olvara-tablet-1", "Linux 4.14", 1920, 1200, 224, {"02:00:00:4F:4C:02"}}},
    {"ios",
     {"Apple", "iPhone14,5", "iOS 16.1", "phone", "olvara-phone-2", "iPhone OS 16.1 iPhone14,5", 2532, 1170, 460, {"02:00:00:4F:4C:03"}}},
    {"none", {"", "", "", "", "", "Linux", 1366, 768, 96, {}}},
};

} // namespace

StandInDevice::StandInDevice(const Outcomes& outcomes, const Value& settings) : outcomes(outcomes), changes(settings["deviceRecord"]) {}

const DeviceRecord& StandInDevice::record() const {
    now = kPhones.find(outcomes.of("device"))->second;
    now.manufacturer = changes["manufacturer"].textOr(now.manufacturer);
    now.model = changes["model"].textOr(now.model);
    now.os = changes["os"].textOr(now.os);
    now.name = changes["name"].textOr(now.name);
    now.uniqueId = changes["uniqueId"].textOr(now.uniqueId);
    now.systemText = changes["systemText"].textOr(now.systemText);
    now.width = changes["width"].wholeOr(now.width);
    now.height = changes["height"].wholeOr(now.height);
    now.dotsPerInch = changes["dotsPerInch"].wholeOr(now.dotsPerInch);
    return now;
}

} // namespace olvara

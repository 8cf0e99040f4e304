#include "model/vos/ToughSpotVO.h"

#include "core/utils/ObjectUtil.h"
#include "core/utils/StringUtil.h"

namespace olvara {

namespace {

double multiplierOf(std::string_view type, double edged) {
    constexpr std::pair<std::string_view, double> kMultipliers[] = {
        {ToughSpotVO::TOUGH_SPOT_2X, 2},   {ToughSpotVO::TOUGH_SPOT_3X, 3},   {ToughSpotVO::TOUGH_SPOT_4X, 4},
        {ToughSpotVO::TOUGH_SPOT_5X, 5},   {ToughSpotVO::TOUGH_SPOT_10X, 10}, {ToughSpotVO::TOUGH_SPOT_15X, 15},
        {ToughSpotVO::TOUGH_SPOT_20X, 20},
    };
    for (const auto& [name, multiplier] : kMultipliers)
        if (name == type)
            return multiplier;
    return type == ToughSpotVO::TOUGH_SPOT_EDGED ? edged : 1;
}

} // namespace

ToughSpotVO::ToughSpotVO(std::string_view data, double mult) {
    const std::vector<std::string> parts = StringUtil::split(data, ",");
    if (parts.size() == 3) {
        row = ObjectUtil::toInt(parts[0]);
        col = ObjectUtil::toInt(parts[1]);
        type = parts[2];
    }
    multiplier = multiplierOriginal = multiplierOf(type, mult);
}

std::string ToughSpotVO::serialize() const { return std::to_string(row) + "," + std::to_string(col) + "," + type; }

} // namespace olvara

#include "controller/DataRevision.h"

#include "controller/SetupMap.h"
#include "core/utils/StringUtil.h"

#include <cctype>
#include <cmath>
#include <cstdint>

namespace olvara {

namespace {

constexpr const char* kSeparator = "|";

// The number that the text begins with, wrapped to 32 bits as older versions of the game did; 0 for none.
int leadingNumber(std::string_view text) {
    const bool isNegative = text.starts_with("-");
    std::uint32_t number = 0;
    for (const char letter : text.substr(isNegative)) {
        if (!std::isdigit(static_cast<unsigned char>(letter)))
            break;
        number = number * 10 + static_cast<std::uint32_t>(letter - '0');
    }
    return static_cast<int>(isNegative ? 0 - number : number);
}

} // namespace

DataRevision DataRevision::read(std::string_view text) {
    const auto fields = StringUtil::split(text, kSeparator);
    const auto field = [&](std::size_t i) { return i < fields.size() ? fields[i] : std::string(); };
    return {leadingNumber(field(0)), field(1), leadingNumber(field(2))};
}

std::string DataRevision::text() const { return std::to_string(revision) + kSeparator + version + kSeparator + std::to_string(experiment); }

bool DataRevision::isUsable() const { return version == SetupMap::VERSION; }

DataRefresh DataRefresh::decide(const DataRevision& stored, const Value& answer) {
    const std::string base = answer["assetPath"].toText();
    const Value& experiment = answer["dataRevExperiment"];
    if (!experiment.isNothing() && experiment.toWhole() != stored.experiment)
        return {true, base, stored.revision, experiment.toWhole()};

    const Value& revision = answer["dataRev"];
    const bool isNewer = !std::isnan(revision.toReal()) && stored.revision < revision.toWhole();
    const bool experimentEnded = stored.experiment > 0 && experiment.toWhole() == 0;
    if (isNewer || !stored.isUsable() || experimentEnded)
        return {true, base, revision.toWhole(), 0};
    return {};
}

} // namespace olvara

#include "controller/DataReaders.h"

#include "platform/event/Errors.h"

#include <algorithm>
#include <stdexcept>

namespace olvara {

DataReaders DataReaders::gameData({
    {"LOCALES"},
    {"LAYOUT"},
    {"CONFIG"},
    {"REMOTE_ERRORS_FILTER"},
    {"REQUIRED_MOVES"},
    {"RIG_PROBABILITY_FOR_PASSED_LEVEL"},
    {"ACTIVATE_RIG_WHEN"},
    {"STOP_RIG_AFTER_MATCHES"},
    {"STOP_EASY_RIG_AFTER_MATCHES"},
    {"START_RIG_AFTER_MOVES_PERCENT"},
    {"RIG_SYSTEM_SEGMENTS"},
    {"LEVELS"},
    {"LOCKS"},
    {"ANIMATIONS"},
    {"XP_GOALS"},
    {"HELPERS"},
    {"TUTORIALS"},
    {"PRODUCTS"},
    {"STORE"},
    {"plainTables", true},
    {"END_GAME", true},
});

DataReaders DataReaders::playerData({
    {"userData"}, // first: the others look at the player's record
    {"friends"},
    {"helpers"},
    {"lives"},
    {"dailyBonus"},
    {"profile"},
    {"ads", true},
    {"endGame"},
});

DataReaders DataReaders::socialData({{"inviteFriends"}, {"appRequests"}});
DataReaders DataReaders::otherGames({{"games", true}});

void DataReaders::on(std::string_view key, Reader reader) {
    const auto part = std::ranges::find(parts, key, &Part::key);
    if (part == parts.end())
        throw std::logic_error("there is no data \"" + std::string(key) + "\" to read");
    Reader& place = readers[static_cast<std::size_t>(part - parts.begin())];
    if (place)
        throw std::logic_error("\"" + std::string(key) + "\" has its reader already");
    place = std::move(reader);
}

void DataReaders::forgetAll() {
    for (DataReaders* data : {&gameData, &playerData, &socialData, &otherGames})
        std::ranges::fill(data->readers, Reader());
}

void DataReaders::read(const Value& data) const {
    for (std::size_t part = 0; part < parts.size(); ++part)
        tell(part, data);
}

void DataReaders::read(const Value& data, const std::vector<std::string_view>& keys) const {
    for (std::size_t part = 0; part < parts.size(); ++part)
        if (std::ranges::find(keys, parts[part].key) != keys.end())
            tell(part, data);
}

void DataReaders::tell(std::size_t part, const Value& data) const {
    if (readers[part])
        runGuarded([&] { readers[part](parts[part].isWhole ? data : data[parts[part].key]); });
}

} // namespace olvara

#include "server/GameData.h"

#include "platform/files/Compression.h"
#include "platform/value/Amf3.h"
#include "platform/value/Json.h"
#include "server/ServerLog.h"

#include <fstream>
#include <iterator>

namespace olvara::server {

namespace {

constexpr const char* kFiles[] = {"assets/mobileData.bin", "assets/mobileData.json"}; // the first that is there

Value read(const std::filesystem::path& file) {
    std::ifstream input(file, std::ios::binary);
    const Bytes data{std::istreambuf_iterator<char>(input), {}};
    if (file.extension() == ".json")
        return decodeJson(data);
    return decodeAmf3(inflate(data)).value;
}

// Whether a list of two numbers, the first and the last, holds a number.
bool holds(const Value& range, int number) { return range[0].toWhole() <= number && number <= range[1].toWhole(); }

} // namespace

GameData::GameData(std::filesystem::path assets) : assets(std::move(assets)) {
    refresh();
    if (file.empty())
        say("There is no game data in " + this->assets.string() + ": nothing is for sale, and lives don't grow");
}

std::filesystem::path GameData::fileInUse() const {
    for (const char* name : kFiles)
        if (std::filesystem::exists(assets / name))
            return assets / name;
    return {};
}

void GameData::refresh() {
    const std::filesystem::path present = fileInUse();
    std::error_code missing;
    const auto time = std::filesystem::last_write_time(present, missing);
    if (missing || (present == file && time == fileTime))
        return;
    file = present;
    fileTime = time;
    try {
        tables = read(file);
    } catch (const DecodeError& error) {
        say(file.string() + " can't be read, the tables stay as they were: " + error.what());
    }
}

int GameData::revision() const {
    const auto time = std::chrono::file_clock::to_sys(fileTime).time_since_epoch();
    return file.empty() ? 0 : static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(time).count());
}

double GameData::config(std::string_view name) const { return tables["CONFIG"][name].realOr(0); }

std::optional<GameData::Product> GameData::product(std::string_view id) const {
    for (const auto& [list, rows] : tables["PRODUCTS"].entries())
        for (const Value& row : rows.items())
            if (row["id"].toText() == id)
                return Product{list, row};
    return {};
}

int GameData::sceneOfLevel(int level) const {
    const Value& lastLevels = tables["CONFIG"]["OLVARAS"]; // by scene; entry 0 is no scene
    int scene = 1;
    while (scene + 1 < static_cast<int>(lastLevels.size()) && lastLevels[scene].toWhole() < level)
        ++scene;
    return scene;
}

int GameData::lastLevel() const {
    int last = 0;
    for (const Value& level : tables["LEVELS"].items())
        last = std::max(last, level[0].toWhole());
    return last;
}

double GameData::boosterGiftCooldown(std::string_view booster) const {
    constexpr int kName = 0, kParameters = 6;
    for (const Value& row : tables["HELPERS"].items())
        if (row[kName].toText() == booster)
            return row[kParameters]["coolDown"].realOr(0);
    return 0;
}

int GameData::loopWinReward(int set) const {
    for (const Value& definition : tables["END_GAME"]["info"].items())
        if (holds(definition["range"], set))
            return definition["winCoinReward"].toWhole();
    return 0;
}

} // namespace olvara::server

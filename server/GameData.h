#pragma once

#include "platform/value/Value.h"

#include <filesystem>
#include <optional>

namespace olvara::server {

// The tables of the game, from the same file that the game itself reads, so that both book the same amounts.
class GameData {
public:
    explicit GameData(std::filesystem::path assets);

    void refresh(); // reads the file again if it has changed

    int revision() const; // grows with every change of the file
    const Value& table(std::string_view name) const { return tables[name]; }
    double config(std::string_view name) const; // a single value; 0 where it is missing

    // Something sold, with the list of products it stands in.
    struct Product {
        std::string list;
        Value row;
    };
    std::optional<Product> product(std::string_view id) const;

    int sceneOfLevel(int level) const;
    int lastLevel() const;
    double boosterGiftCooldown(std::string_view booster) const; // seconds
    int loopWinReward(int set) const;                           // cash for each position won in a set of extra rounds

private:
    std::filesystem::path fileInUse() const;

    std::filesystem::path assets;
    std::filesystem::path file;
    std::filesystem::file_time_type fileTime;
    Value tables = Value::object();
};

} // namespace olvara::server

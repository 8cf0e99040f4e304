#pragma once

#include "platform/value/Value.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// Who takes which part of the data that the start brings. Each subsystem enters its readers when the program starts:
//
//     DataReaders::gameData.on("LEVELS", [](const Value& rows) { Context::levelsModel().loadLevels(rows); });
class DataReaders {
public:
    // The parts in the order in which they are read.
    struct Part {
        std::string key;
        bool isWhole = false; // its readers get the whole data
    };
    explicit DataReaders(std::vector<Part> parts) : parts(std::move(parts)), readers(this->parts.size()) {}

    static DataReaders gameData;    // levels, layout, texts, settings, shop …
    static DataReaders playerData;  // what the server knows of the player; the device keeps a copy of most
    static DataReaders socialData;  // friends to invite, gifts that wait
    static DataReaders otherGames;  // what else there is to play

    using Reader = std::function<void(const Value& part)>;
    void on(std::string_view key, Reader reader); // throws std::logic_error for an unknown key, and for one that has its reader
    static void forgetAll();

    // An absent part gives its reader nothing. A reader that fails doesn't keep the others from theirs.
    void read(const Value& data) const;
    void read(const Value& data, const std::vector<std::string_view>& keys) const; // only these

private:
    void tell(std::size_t part, const Value& data) const;

    std::vector<Part> parts;
    std::vector<Reader> readers; // one for each part
};

} // namespace olvara

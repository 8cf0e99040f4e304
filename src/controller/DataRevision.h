#pragma once

#include "platform/value/Value.h"

#include <string>
#include <string_view>

namespace olvara {

// Which game data lies in the cache: its revision, the version of the game that stored it, and the revision of an experiment
// where it belongs to one. Kept as a text, "12|v7.0|0".
struct DataRevision {
    int revision = 0;
    std::string version;
    int experiment = 0;

    static DataRevision read(std::string_view text); // numbers as far as they go
    std::string text() const;
    bool isUsable() const; // by this version of the game
};

// What the server's first answer says about the game data: is there other data to download, and what is noted when it came?
struct DataRefresh {
    bool isDue = false;
    std::string baseAddress; // before the file's path
    int revision = 0;        // to be noted
    int experiment = 0;

    static DataRefresh decide(const DataRevision& stored, const Value& answer);
    int wantedRevision() const { return experiment > 0 ? experiment : revision; } // to ask for; 0: whatever there is
};

} // namespace olvara

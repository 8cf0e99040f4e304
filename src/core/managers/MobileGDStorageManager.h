#pragma once

#include "platform/value/Value.h"

#include <string>

namespace olvara {

// Keeps the game data that was downloaded last, in a file of its own, so that it is not written with every change of the
// player's state.
class MobileGDStorageManager : public Counted {
public:
    explicit MobileGDStorageManager(const std::string& storageName);

    Value data() const { return root; }
    void flushData();

    bool isFlushingSuspended() const { return suspended; }
    void setFlushingSuspended(bool isSuspended); // ending it always writes

    Value soGameData() const { return root["gameData"]; }
    void setSoGameData(const Value& gameData);

private:
    std::string path;
    Value root = Value::object();
    bool suspended = false;
};

} // namespace olvara

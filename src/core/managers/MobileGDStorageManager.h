#pragma once

#include "core/managers/StoredObject.h"

#include <string>

namespace olvara {

// Keeps the game data that was downloaded last, in a file of its own, so that it isn't written with every change of the
// player's state.
class MobileGDStorageManager : public StoredObject {
public:
    explicit MobileGDStorageManager(const std::string& storageName) : StoredObject(storageName) {}

    Value soGameData() const { return root["gameData"]; }
    void setSoGameData(const Value& gameData) {
        if (!root["gameData"].sameAs(gameData))
            store("gameData", gameData);
    }
};

} // namespace olvara

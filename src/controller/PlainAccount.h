#pragma once

#include "controller/Account.h"

namespace olvara {

// Stands in for the model of the player until that is built: keeps the record as the server told it.
class PlainAccount : public Account {
public:
    static void enter(); // as the service, and as the reader of the player's record

    int maxCompletedLevel() const override;
    int coins() const override { return player["coins"].toWhole(); }
    int cash() const override { return player["cash"].toWhole(); }
    Value record() const override { return player; }
    void load(const Value& record);

private:
    Value player;
};

} // namespace olvara

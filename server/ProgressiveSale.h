#pragma once

#include "server/Desk.h"

namespace olvara::server {

// The treasure pack: the setting "progressiveSale" says which is on sale, the player's record whether it still is for
// this player. Its time begins when the game first shows it; once bought, ended or run out, it does not come back.
class ProgressiveSale {
public:
    explicit ProgressiveSale(Desk& desk);

    Value configuration() const; // an empty object when it is off
    int show();                  // starts its time unless that runs; answers the seconds left
    void end(const std::string& saleId);

private:
    bool isOn() const;
    bool wasShown() const;

    const Value& offer;
    Player& player;
    const double now;
    const double duration;
};

} // namespace olvara::server

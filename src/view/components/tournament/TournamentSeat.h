#pragma once

#include "platform/display/Container.h"

#include <functional>

namespace olvara {

// A place in a tournament with somebody's picture, as the bracket knows it. Seats 0 to 7 play the first round, 8 to 11 the
// second, 12 and 13 the final.
class TournamentSeat : public Container {
public:
    int seat() const { return number; }
    virtual void setSeat(int seat) { number = seat; } // goes to its place

    const Ref<Counted>& vo() const { return avatar; } // the player or friend; nothing for an empty seat
    virtual void setAvatar(const Ref<Counted>& vo) { avatar = vo; }

    // Somebody is getting ready; the call runs when he is.
    virtual void showAndPlayIndicator(std::function<void()> onComplete = {}) = 0;
    virtual bool isReady() const = 0;

    bool generatedWinner = false; // its match is decided

private:
    int number = 0;
    Ref<Counted> avatar;
};

} // namespace olvara

#pragma once

#include "platform/display/Container.h"

namespace olvara {

// The experience that a purchase brings, while what was bought still makes its entrance. Then it drops there as stars; if the
// player leaves before, he has it all the same.
class EarnedXp : public Counted {
public:
    explicit EarnedXp(const std::string& type); // of the bought thing

    void drop(Container& where, Point place, int mostPieces);
    void credit(); // without stars

private:
    int amount = 0;
};

} // namespace olvara

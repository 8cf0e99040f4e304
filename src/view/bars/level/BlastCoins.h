#pragma once

#include "board/News.h"
#include "platform/display/Container.h"

namespace olvara {

// The coins that the blasts at the end of a won level throw into the money bank. They are paid with the level's result; the bank counts
// what it sees arrive.
class BlastCoins {
public:
    static void showOn(const Ref<Container>& screen); // as long as it lives

private:
    static void fling(const Ref<Container>& screen, const board::Blast& blast);
};

} // namespace olvara

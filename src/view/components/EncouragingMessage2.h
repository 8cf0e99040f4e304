#pragma once

#include "platform/display/Container.h"

namespace olvara {

// "Super!" over the board, after a move that has destroyed many pieces. It rises, vanishes and goes by itself.
class EncouragingMessage2 : public Container {
public:
    explicit EncouragingMessage2(int messageId); // its step among the praises; the first two are silent

    void animate();

    // Looks at what the present move has destroyed and shows the praise for it, each one once a move.
    static void praise();
};

} // namespace olvara

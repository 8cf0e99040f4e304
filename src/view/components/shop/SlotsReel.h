#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"

#include <array>
#include <functional>

namespace olvara {

// One of the three reels of the slot machine. Of its three symbols the middle one counts.
class SlotsReel : public Container {
public:
    static constexpr int kSymbols = 8;

    explicit SlotsReel(int index); // from the left, from 0

    void spin(int symbol, std::function<void()> onComplete = {}); // stops at that symbol, from 1
    Rectangle ownBounds() const override;                         // of its window, whatever rolls through it

private:
    void roll(int symbol, const std::function<void()>& onComplete);
    void stop(int symbol);
    void show(int middle); // and others around it
    void celebrate(int symbol);

    const int index;
    std::array<Ref<Image>, 3> rows; // from the top
    Ref<Container> window;
    Ref<Image> strip; // blurred symbols that rush by
};

} // namespace olvara

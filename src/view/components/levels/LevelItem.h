#pragma once

#include "model/vos/LevelVO.h"
#include "platform/display/Container.h"

namespace olvara {

class TouchEvent;

// A level in the chooser: its board, its number, and the coins that its missing stars are worth. A tap opens a level that the player has
// reached; later ones are grey.
class LevelItem : public Container {
public:
    explicit LevelItem(const Ref<LevelVO>& level);

private:
    void createPrize(int stars);
    void onTouch(TouchEvent& event);
    void choose() const;

    const int levelNo;
    double touchBeganX = 0; // of the page
};

} // namespace olvara

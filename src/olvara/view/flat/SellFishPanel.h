#pragma once

#include "core/ui/Button.h"
#include "core/ui/Panel.h"
#include "olvara/model/vos/OlvaraItemVO.h"

#include <vector>

namespace olvara {

// Asks whether the fish in the net is to be sold, and for how much. Unsold it swims on.
//
// initObj: the OlvaraItemVO
class SellFishPanel : public Panel {
public:
    void close(std::function<void()> onClose = {}) override;
    void onResize() override;

protected:
    void createChildren() override;

private:
    void createPicture();
    void sell();

    Ref<OlvaraItemVO> fish;
    bool sold = false;
};

} // namespace olvara

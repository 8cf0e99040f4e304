#pragma once

#include "core/ui/Button.h"
#include "core/ui/Panel.h"

namespace olvara {

class ViewParts;

// Recommends another game of the maker with its picture, and leads to the device's store.
//
// initObj: {slot: the place that asks, see Promotions}
class CrossPromotionPanel : public Panel {
public:
    inline static Point startPos; // middle of the hub's button for it, on the stage

    void init() override;
    void close(std::function<void()> onClose = {}) override;

protected:
    void createChildren() override;

private:
    void createPicture(const ViewParts& parts);
    std::string pictureAddress() const;
    std::string storeAddress() const;
    void play();

    Value game; // nothing where there is none to recommend
};

} // namespace olvara

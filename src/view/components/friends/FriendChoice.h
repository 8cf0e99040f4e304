#pragma once

#include "core/ui/Button.h"
#include "model/vos/FriendVO.h"

#include <functional>

namespace olvara {

class ViewParts;

// A friend in a list who is chosen with a tap on the row.
class FriendChoice : public Container {
public:
    const Ref<FriendVO>& owner() const { return someone; }
    bool isDisabled() const { return disabled; } // counts as chosen, and can't be changed
    bool isSelected() const { return disabled || box->isSelected(); }
    virtual void setSelected(bool selected);

    std::function<void()> onChange; // by the player

protected:
    explicit FriendChoice(const Ref<FriendVO>& someone) : someone(someone) {}
    void createBox(const ViewParts& parts); // the part "selectedButton"

    const Ref<FriendVO> someone;
    Ref<Button> box;
    bool disabled = false;
};

} // namespace olvara

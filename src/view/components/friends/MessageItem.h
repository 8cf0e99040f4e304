#pragma once

#include "core/ui/Button.h"
#include "model/vos/MessageVO.h"

namespace olvara {

// A gift that a friend has sent, with a button that accepts it and then sends one back.
class MessageItem : public Container {
public:
    explicit MessageItem(const Ref<MessageVO>& message);

private:
    void updateButton();
    void offer(const char* skin, const std::string& label, bool isEnabled, Button::Action action = {});
    void offerToSendBack();
    void explain(const char* text, const std::vector<Value>& arguments = {}) const;
    void accept() const;

    const Ref<MessageVO> message;
    Ref<Button> actionButton;
    Ref<TextField> txtMessage, txtQuestion, txtFull; // whether the player wants it, or that no more fits
};

} // namespace olvara

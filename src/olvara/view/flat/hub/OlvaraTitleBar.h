#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"
#include "platform/display/TextField.h"

namespace olvara {

// Whose scene the player is visiting: a strip at the top of the hub.
class OlvaraTitleBar : public Container {
public:
    OlvaraTitleBar();
    void refresh();

private:
    Ref<Image> photo;
    Ref<TextField> title, txtLevel;
};

} // namespace olvara

#pragma once

#include "platform/display/Container.h"

namespace olvara {

// Pictures that follow the mouse while it is over an object, as a tool does over the board. On a touch screen there are none.
class CustomCursor {
public:
    inline static Weak<Container> CURSORS_LAYER; // none: inside the object

    static void setCustomCursor(const Ref<DisplayObject>& target, const Ref<DisplayObject>& cursor, Point offset = {},
                                bool hidePointer = false);
    static void removeCustomCursor(const Ref<DisplayObject>& target); // harmless without one
    static void hideCursorTemporarily(const Ref<DisplayObject>& target);
    static void showCursorTemporarily(const Ref<DisplayObject>& target, Point point); // in the object's coordinates
};

} // namespace olvara

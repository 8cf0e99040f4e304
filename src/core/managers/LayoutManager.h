#pragma once

#include "core/vos/TextStyle.h"
#include "platform/display/DisplayObject.h"

#include <string_view>

namespace olvara {

// Where everything stands. The layout data is a tree of entries, asked for by keys such as "StartScreen.playButton.label":
// the view, its child, a part of it. Where a source is asked for, it is such a key or an entry itself; an object laid out by
// a key takes it as its name. A missing entry changes nothing.
class LayoutManager {
public:
    inline static Value LAYOUT_DATA;
    inline static Point DEFAULT_LAYOUT_SIZE; // of the stage that the entries are made for, in landscape

    static Point getDefaultLayoutSize(bool isLandscape = true);

    static Value ask(std::string_view key); // an entry, a number, a text, a list or nothing
    static Point askPoint(std::string_view key);
    static Rectangle askRectangle(std::string_view key);
    static TextStyle askStyle(std::string_view key, const Value& additions = {}); // additions: for what the entry leaves open

    // Place, scale or size, rotation, alpha. Sliced images take the size, others the scale if there is one.
    static void apply(const Ref<DisplayObject>& target, const Value& source);
    static void position(const Ref<DisplayObject>& target, const Value& source, Point offset = {});
    static void scale(const Ref<DisplayObject>& target, const Value& source);
    static void roundParameters(const Ref<DisplayObject>& target); // place and size to whole numbers
};

} // namespace olvara

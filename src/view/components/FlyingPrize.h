#pragma once

#include "platform/display/Image.h"

#include <functional>

namespace olvara {

// A picture flies over all panels from a place on the stage to the bar of what the player owns, which counts it already. Without that
// bar on the stage nothing flies.
void flyToBar(const char* picture, Point from, const Ref<DisplayObject>& bar, std::function<void()> onArrival = [] {});

// The same for what the player sees already in a panel: it leaves that from where it stands.
void flyToBar(const Ref<DisplayObject>& prize, const Ref<DisplayObject>& bar, double delay, std::function<void()> onArrival);

// Lives are on their way to friends: their hearts come up in the middle of the screen and rise out of it.
void sendHearts(int friends);

// So is a photo: it leaves its panel and rises from there.
void sendPhoto(const Ref<Image>& photo);

// Bought diamonds in a level, where no bar counts them: they come up in the same way, with their number.
void showDiamonds(int diamonds);

} // namespace olvara

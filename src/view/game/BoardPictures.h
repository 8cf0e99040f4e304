#pragma once

#include "platform/display/Container.h"
#include "platform/display/FrameClip.h"
#include "platform/time/Tweens.h"

#include <functional>
#include <string>

namespace olvara {

// The board's pictures, each with its middle at its own zero point: a clip where the bundle is there, else a still one. A missing
// picture leaves an empty place and nothing else.
class BoardPictures {
public:
    static Ref<DisplayObject> make(const std::string& clip, const std::string& sequence, const std::string& still);
    static Ref<DisplayObject> still(const std::string& texture);

    // Plays a sequence of such a picture once. False, and no call, where it is a still one or has no such sequence.
    static bool play(const Ref<DisplayObject>& picture, const std::string& sequence, std::function<void()> onEnd);

    static void loop(const Ref<DisplayObject>& picture, const std::string& sequence);
    static void hold(const Ref<DisplayObject>& picture, const std::string& sequence); // its first picture

    // Stands still and plays the sequence now and then, after so many seconds.
    static void idle(Tweens& motion, const Ref<DisplayObject>& picture, const std::string& sequence, double leastPause, double mostPause);

    // Plays a sequence now and then between those that it repeats at rest.
    static void interrupt(Tweens& motion, const Ref<DisplayObject>& picture, const std::string& rest, const std::string& sequence,
                          double leastPause, double mostPause);

    // A clip, or frames, that play once on a layer and then go.
    static void playClip(Container& layer, const std::string& clip, const std::string& sequence, Point at, double scale = 1);
    static Ref<FrameClip> playFrames(Container& layer, const std::string& prefix, double framesPerSecond, Point at = {}, double scale = 1);

    // Frames that stay: over and over, or once and then the last one.
    static Ref<FrameClip> loopFrames(Container& layer, const std::string& prefix, double framesPerSecond);
    static Ref<FrameClip> holdFrames(Container& layer, const std::string& prefix, double framesPerSecond);
};

} // namespace olvara

#include "platform/display/FrameClip.h"

#include <algorithm>
#include <cmath>

namespace olvara {

FrameClip::FrameClip(std::vector<Ref<Texture>> textures, double framesPerSecond)
    : Image(textures.empty() ? Ref<Texture>() : textures.front()), frames(std::move(textures)), rate(framesPerSecond) {}

void FrameClip::play() { runs = true; }
void FrameClip::pause() { runs = false; }

void FrameClip::stop() {
    pause();
    setFrame(backwards ? frameCount() - 1 : 0);
}

void FrameClip::setFrame(int frame) {
    if (frames.empty())
        return;
    elapsed = 0;
    completed = false;
    show(frame);
}

void FrameClip::show(int frame) {
    current = std::clamp(frame, 0, frameCount() - 1);
    if (texture() != frames[current])
        setTexture(frames[current]);
}

void FrameClip::advance(double seconds) {
    if (!runs || completed || frames.empty() || disposed())
        return;
    elapsed += seconds * rate;
    const double passed = std::floor(elapsed);
    if (!(passed >= 1))
        return;
    elapsed -= passed;

    const int last = frameCount() - 1;
    const double reached = (backwards ? last - current : current) + passed; // counted in playing order
    if (reached <= last || loops) {
        const int frame = static_cast<int>(std::fmod(reached, frameCount()));
        show(backwards ? last - frame : frame);
        return;
    }
    show(backwards ? 0 : last);
    completed = true;
    dispatch("complete");
}

} // namespace olvara

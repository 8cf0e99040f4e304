#pragma once

#include "platform/display/Image.h"

#include <vector>

namespace olvara {

// Shows a list of textures one after another. It moves only while it is on a layer's animation clock:
//
//     layer.animate(clip, [clip = clip.get()](double seconds) { clip->advance(seconds); });
//
// Without a loop it sends "complete" once and holds its last frame until it is told to go to another one.
class FrameClip : public Image {
public:
    explicit FrameClip(std::vector<Ref<Texture>> frames, double framesPerSecond = 12);

    void play();
    void pause();
    void stop(); // pauses and rewinds
    void setLoop(bool loop) { loops = loop; }
    void setRate(double framesPerSecond) { rate = framesPerSecond; }
    void setBackwards(bool runsBackwards) { backwards = runsBackwards; }
    int frame() const { return current; }
    void setFrame(int frame);
    int frameCount() const { return static_cast<int>(frames.size()); }

    void advance(double seconds);

private:
    void show(int frame);

    std::vector<Ref<Texture>> frames;
    double rate;
    double elapsed = 0; // of the present frame, from 0 to 1
    int current = 0;
    bool loops = true, runs = true, backwards = false, completed = false;
};

} // namespace olvara

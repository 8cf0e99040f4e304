#pragma once

#include "core/ui/ClipProxy.h"

#include <functional>

namespace olvara {

// How far the player has come in a set of extra rounds: water rises in a glass tube towards three gift boxes, and in the nest on top of it
// an egg hatches for each that is reached. Then the panel with the box's rewards opens.
class ThermometerEGL : public Container {
public:
    // A level of the set, before it is played or after.
    struct Round {
        int levelNo = 0; // position in the set; after a win already the next one
        bool isLevelReward = false;
        bool isLevelSuccess = false;
        bool isPreLevel = false;
    };

    // Runs the call as soon as the clips of the extra rounds are there; also if they can't be had.
    static void loadClips(std::function<void()> whenDone = {});
    static bool hasClips();

    ThermometerEGL();

    void playLevelCompleteAnimation(const Round& played);
    void stopSounds();
    void dispose() override;

private:
    Ref<DisplayObject> giftBox(int number) const; // from 1
    void fillUp(int startFrame, int endFrame);
    void onFilled();
    void beginWaiting();
    void waitForPlayer();
    void openReward();
    void later(double seconds, void (ThermometerEGL::*step)());
    void playLater(double seconds, const char* sound);
    void play(const char* sound) const;

    const Ref<Clip> tube; // nothing where the clips are missing
    const Ref<ClipProxy> mascot;
    Round round;
    int stage = 1;     // 1 to 4: on the way to the first, second, third box, and beyond
    int nextBox = 1;   // the one that is about to be opened; after it none is left
    bool isQuiet = false;
};

} // namespace olvara

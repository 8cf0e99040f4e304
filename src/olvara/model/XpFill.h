#pragma once

namespace olvara {

// How far the bar of experience is filled, from 0 to 1.
struct XpFill {
    // From the chest before to the next one; experience counts from 0 in each scene.
    static double toNextChest(double xp, int previousGoal, int nextGoal) {
        return nextGoal > previousGoal ? (xp - previousGoal) / (nextGoal - previousGoal) : 0;
    }
    // Over all chests, which stand at marks along the bar.
    static double overAll(double toNextChest, double previousMark, double nextMark) {
        return previousMark + toNextChest * (nextMark - previousMark);
    }
};

} // namespace olvara

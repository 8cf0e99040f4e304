#pragma once

#include <atomic>

namespace olvara::soak {

// How often the game did what a thumb meant, and how often a repeated tap cost what one tap doesn't. All players write into the same.
struct Understanding {
    struct Share {
        std::atomic<int> meant = 0, understood = 0;

        void count(bool isUnderstood) {
            ++meant;
            understood += isUnderstood ? 1 : 0;
        }
        void add(const Share& other) {
            meant += other.meant;
            understood += other.understood;
        }
        double percent() const { return meant == 0 ? 100 : 100.0 * understood / meant; }
    };
    Share moves, buttons, lists;
    std::atomic<int> paidUnasked = 0;
};

} // namespace olvara::soak

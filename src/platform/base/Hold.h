#pragma once

#include <functional>
#include <utility>

namespace olvara {

// Something raised that must be lowered again: a lock, a dimming, a moving piece. It is lowered when the hold ends,
// at the latest with its owner.
class Hold {
public:
    Hold() = default;
    explicit Hold(std::function<void()> lower) : lower(std::move(lower)) {}
    Hold(Hold&& other) noexcept : lower(std::exchange(other.lower, nullptr)) {}
    Hold& operator=(Hold&& other) noexcept {
        if (this != &other) {
            end();
            lower = std::exchange(other.lower, nullptr);
        }
        return *this;
    }
    ~Hold() { end(); }

    void end() {
        if (auto lowerNow = std::exchange(lower, nullptr))
            lowerNow();
    }
    explicit operator bool() const { return static_cast<bool>(lower); }

private:
    std::function<void()> lower;
};

} // namespace olvara

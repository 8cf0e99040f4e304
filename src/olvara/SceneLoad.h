#pragma once

#include "events/SceneId.h"
#include "platform/base/Counted.h"
#include "platform/base/Hold.h"

#include <functional>

namespace olvara {

// One request to show a scene, and what it still waits for: the backdrop and each fish. A newer request takes its place; what
// arrives late for an old one changes nothing.
class SceneLoad : public Counted {
public:
    SceneLoad(SceneNumber scene, std::function<void()> onComplete) : scene(scene), onComplete(std::move(onComplete)) {}

    const SceneNumber scene;

    // Something is awaited until the hold ends, whether it has come or failed.
    [[nodiscard]] Hold expect() {
        ++expected;
        return Hold([self = Ref(this)] { self->arrive(); });
    }
    void cancel() { onComplete = nullptr; }
    bool isComplete() const { return expected == 0; }

private:
    void arrive() {
        if (--expected > 0)
            return;
        if (const auto complete = std::exchange(onComplete, nullptr))
            complete();
    }

    int expected = 0;
    std::function<void()> onComplete;
};

} // namespace olvara

#pragma once

#include "platform/base/Counted.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace olvara {

// Calls for a little later, when what is being built stands. They run together and in order; one that is queued meanwhile
// runs with them.
class TimerUtil {
public:
    inline static int CALL_LATER_DELAY = 33; // milliseconds

    using Id = std::uint32_t;
    static Id callLater(std::function<void()> call);
    static void cancelCall(Id id); // harmless for one that has run

private:
    struct Call {
        Id id;
        std::function<void()> run;
    };
    // The calls that wait for the same tick. Their timer holds them, so that they go with its application.
    struct Batch : Counted {
        std::vector<Call> calls;
    };
    static void runAfterDelay(const Ref<Batch>& batch);
    static void run(const Ref<Batch>& batch);

    inline static Weak<Batch> waiting;
    inline static Id nextId = 0;
};

} // namespace olvara

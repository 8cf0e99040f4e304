#include "core/utils/TimerUtil.h"

#include "core/Runtime.h"
#include "platform/base/Hold.h"

#include <utility>

namespace olvara {

TimerUtil::Id TimerUtil::callLater(std::function<void()> call) {
    Ref<Batch> batch = waiting.lock();
    if (!batch) {
        batch = make<Batch>();
        waiting = batch;
        runAfterDelay(batch);
    }
    batch->calls.push_back({nextId, std::move(call)});
    return nextId++;
}

void TimerUtil::cancelCall(Id id) {
    if (const Ref<Batch> batch = waiting.lock())
        std::erase_if(batch->calls, [id](const Call& call) { return call.id == id; });
}

void TimerUtil::runAfterDelay(const Ref<Batch>& batch) {
    Runtime::application().timers().after(CALL_LATER_DELAY, [batch] { run(batch); });
}

void TimerUtil::run(const Ref<Batch>& batch) {
    // A call that fails ends the tick; those behind it wait for the next one.
    const Hold end([&batch] {
        if (batch->calls.empty())
            waiting = {};
        else
            runAfterDelay(batch);
    });
    while (!batch->calls.empty()) {
        const Call call = std::move(batch->calls.front());
        batch->calls.erase(batch->calls.begin());
        call.run();
    }
}

} // namespace olvara

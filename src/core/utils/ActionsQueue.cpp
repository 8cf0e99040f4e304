#include "core/utils/ActionsQueue.h"

#include "core/Runtime.h"

#include <algorithm>
#include <utility>

namespace olvara {

ActionsQueue::Action ActionsQueue::popAction() {
    if (actions.empty())
        return {};
    Action taken = std::move(actions.back());
    actions.pop_back();
    return taken;
}

ActionsQueue::Action ActionsQueue::shiftAction() {
    if (actions.empty())
        return {};
    Action taken = std::move(actions.front());
    actions.pop_front();
    return taken;
}

void ActionsQueue::reverseActions() { std::ranges::reverse(actions); }

// Also forgets the actions that it only remembers: they hold what they act on.
void ActionsQueue::clearActions() {
    actions.clear();
    next = last = nullptr;
}

void ActionsQueue::destroy() {
    clearActions();
    onExecutionComplete = nullptr;
    stopListening();
}

void ActionsQueue::executeAction(int index) {
    if (actions.empty())
        return;
    const Ref<ActionsQueue> self(this); // an action may end its owner
    Action action;
    if (index >= 0 && index < actionsNo()) {
        const auto place = actions.begin() + index;
        action = std::move(*place);
        actions.erase(place);
    }
    next = actions.empty() ? Action() : actions.front();
    if (!action)
        return;

    action();
    last = std::move(action);
    if (!actions.empty())
        return;
    stopListening(); // first: the callback may start the next run
    if (const Action complete = onExecutionComplete)
        complete();
}

void ActionsQueue::instantExecution(Action whenComplete) {
    replaceCallback(std::move(whenComplete));
    const Ref<ActionsQueue> self(this);
    while (!actions.empty())
        executeFirst();
}

void ActionsQueue::delayedExecution(double seconds, Action whenComplete) {
    replaceCallback(std::move(whenComplete));
    if (!actions.empty())
        Runtime::application().timers().every(seconds * 1000, [self = Ref<ActionsQueue>(this)] { self->executeFirst(); }, actionsNo());
}

void ActionsQueue::eventExecution(const Ref<EventDispatcher>& source, const std::string& type, Action whenComplete) {
    replaceCallback(std::move(whenComplete));
    stopListening();
    eventSource = source;
    eventType = type;
    source->listen(type, this, &ActionsQueue::executeNext);
    executeFirst();
}

void ActionsQueue::replaceCallback(Action whenComplete) {
    if (whenComplete)
        onExecutionComplete = std::move(whenComplete);
}

void ActionsQueue::stopListening() {
    if (const auto source = eventSource.lock())
        source->unlisten(eventType, this, &ActionsQueue::executeNext);
    eventSource = {};
}

} // namespace olvara

#pragma once

#include "platform/event/EventDispatcher.h"

#include <deque>
#include <functional>
#include <string>

namespace olvara {

// Steps that follow each other, such as the start of a level: each runs when the one before asks for it, or all at once, one
// at each tick or one at each event.
class ActionsQueue : public Counted {
public:
    using Action = std::function<void()>;

    explicit ActionsQueue(Action onExecutionComplete = {}) : onExecutionComplete(std::move(onExecutionComplete)) {}

    // Called each time that an action ends and leaves the queue empty.
    Action onExecutionComplete;

    void pushAction(Action action) { actions.push_back(std::move(action)); }
    void unshiftAction(Action action) { actions.push_front(std::move(action)); }
    Action popAction(); // takes the last one off without running it; an empty function for none
    Action shiftAction();
    void reverseActions();
    void clearActions();
    void destroy(); // lets everything go

    void executeAction(int index);
    void executeFirst() { executeAction(0); }
    void executeNext() { executeFirst(); }
    void executeLast() { executeAction(actionsNo() - 1); }

    // All of them, in one of three ways. A callback given here replaces the present one.
    void instantExecution(Action whenComplete = {});
    void delayedExecution(double seconds, Action whenComplete = {}); // as many ticks as there are actions now
    void eventExecution(const Ref<EventDispatcher>& source, const std::string& type, Action whenComplete = {}); // the first now

    int actionsNo() const { return static_cast<int>(actions.size()); }
    const Action& nextAction() const { return next; }
    const Action& lastCalledAction() const { return last; }

private:
    void replaceCallback(Action whenComplete);
    void stopListening();

    std::deque<Action> actions;
    Action next, last;
    Weak<EventDispatcher> eventSource;
    std::string eventType;
};

} // namespace olvara

#include "platform/time/Timers.h"

#include "platform/event/Errors.h"

#include <algorithm>
#include <tuple>

namespace olvara {

Timer::Timer(Timers& timers, double period, int count, std::function<void()> onTick, std::function<void()> onComplete)
    : timers(timers), periodMs(period), count(count), onTick(std::move(onTick)), onComplete(std::move(onComplete)) {}

void Timer::start() {
    if (runs || (count != 0 && ticked >= count))
        return;
    runs = true;
    setAt = timers.time().milliseconds();
    due = setAt + periodMs;
    timers.add(*this);
}

void Timer::stop() {
    if (!runs)
        return;
    runs = false;
    timers.remove(*this);
}

void Timer::reset() {
    stop();
    ticked = 0;
}

void Timer::tick() {
    ++ticked;
    const bool isLast = ticked == count;
    const double now = timers.time().milliseconds();
    due = due + periodMs > now ? due + periodMs : now + periodMs;
    if (isLast)
        stop();
    runGuarded(onTick);
    if (isLast && onComplete)
        runGuarded(onComplete);
}

Timers::~Timers() {
    for (const auto& timer : running)
        timer->runs = false;
}

Timers::Id Timers::after(double milliseconds, std::function<void()> call) {
    const auto timer = make<Timer>(*this, milliseconds, 1, std::move(call));
    timer->id = ++lastId;
    timer->start();
    return timer->id;
}

Timers::Id Timers::after(double milliseconds, const Counted* owner, std::function<void()> call) {
    return after(milliseconds, [owner = Weak<const Counted>(owner), call = std::move(call)] {
        if (const auto alive = owner.lock(); alive && alive->hears())
            call();
    });
}

void Timers::cancel(Id id) {
    if (id == 0)
        return;
    const auto found = std::ranges::find(running, id, [](const Ref<Timer>& timer) { return timer->id; });
    if (found != running.end())
        Ref<Timer>(*found)->stop();
}

Ref<Timer> Timers::every(double milliseconds, std::function<void()> onTick, int count) {
    auto timer = make<Timer>(*this, milliseconds, count, std::move(onTick));
    timer->start();
    return timer;
}

void Timers::add(Timer& timer) {
    timer.order = ++lastOrder;
    running.emplace_back(&timer);
}

void Timers::remove(const Timer& timer) {
    const auto found = std::ranges::find(running, &timer, &Ref<Timer>::get);
    if (found == running.end())
        return;
    const Ref<Timer> last = std::move(*found); // its end may take other timers along
    running.erase(found);
}

void Timers::runDue() {
    const double now = clock.milliseconds();
    for (const auto& timer : running)
        if (timer->due <= now && !standsStill(*timer))
            dueNow.push_back(timer);
    std::ranges::sort(dueNow, {}, [](const Ref<Timer>& timer) { return std::tuple(timer->due, timer->order); });

    for (const auto& timer : dueNow)
        if (timer->runs && timer->due <= now) // an earlier one may have stopped it, or set it anew
            timer->tick();
    dueNow.clear();
}

void Timers::setSleeping(bool sleeps) {
    const double now = clock.milliseconds();
    if (sleeping && !sleeps)
        for (const auto& timer : running)
            if (!timer->inBackground)
                timer->due += now - std::max(asleepSince, timer->setAt);
    sleeping = sleeps;
    asleepSince = now;
}

} // namespace olvara

#include "platform/event/EventDispatcher.h"
#include "platform/event/Errors.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace olvara {
namespace {

// Hears events and notes its letter.
class Listener : public Counted {
public:
    Listener(std::string& heard, char letter) : heard(heard), letter(letter) {}
    void onEvent() {
        heard += letter;
        if (next)
            next();
    }
    std::function<void()> next;

private:
    std::string& heard;
    char letter;
};

// A dispatcher with a parent, as display objects have one.
class Branch : public EventDispatcher {
public:
    explicit Branch(Branch* parent = nullptr) : parent(parent) {}
    Branch* parent;

protected:
    EventDispatcher* bubblesTo() const override { return parent; }
};

TEST(EventDispatcher, ListenersRunInOrderAndChangesWaitForTheNextEvent) {
    const auto bus = make<EventDispatcher>();
    std::string heard;
    const auto a = make<Listener>(heard, 'A'), b = make<Listener>(heard, 'B'), c = make<Listener>(heard, 'C'),
               d = make<Listener>(heard, 'D');
    bus->listen("x", a.get(), &Listener::onEvent);
    bus->listen("x", a.get(), &Listener::onEvent);
    bus->listen("x", b.get(), &Listener::onEvent);
    bus->listen("x", c.get(), &Listener::onEvent);
    a->next = [&] {
        bus->unlisten("x", b.get(), &Listener::onEvent);
        bus->listen("x", d.get(), &Listener::onEvent);
    };

    bus->dispatch("x");
    EXPECT_EQ(heard, "AC");
    heard.clear();
    bus->dispatch("x");
    EXPECT_EQ(heard, "ACD");
}

TEST(EventDispatcher, ListenersEndWithTheirOwner) {
    const auto bus = make<EventDispatcher>();
    std::string heard;
    auto listener = make<Listener>(heard, 'A');
    bus->listen("x", listener.get(), &Listener::onEvent);
    listener = nullptr;
    bus->dispatch("x");
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(bus->hasListener("x"));
}

TEST(EventDispatcher, ListenersOfViewsThatAreOverDontGatherWhileTheirEventNeverComes) {
    const auto bus = make<EventDispatcher>();
    const std::size_t before = Counted::aliveCount();
    std::string heard;
    for (int view = 0; view < 100; ++view) {
        const auto owner = make<Listener>(heard, 'A');
        bus->listen("rare", owner.get(), [picture = make<Event>("picture")](Event&) {});
    }
    EXPECT_LE(Counted::aliveCount(), before + 1);
}

TEST(EventDispatcher, ABubblingEventReachesTheTopThoughItsTargetIsTakenOff) {
    const auto top = make<Branch>(), middle = make<Branch>(top.get()), leaf = make<Branch>(middle.get());
    std::string heard;
    leaf->listen("close", [&](Event&) {
        heard += "leaf ";
        leaf->parent = middle->parent = nullptr;
    });
    top->listen("close", [&](Event& event) { heard += event.target() == leaf.get() ? "top" : "?"; });
    leaf->dispatch(*make<Event>("close", true));
    EXPECT_EQ(heard, "leaf top");
}

TEST(EventDispatcher, AStoppedEventIsStillHeardByAllOfItsPresentObject) {
    const auto top = make<Branch>(), leaf = make<Branch>(top.get());
    std::string heard;
    leaf->listen("touch", [&](Event& event) {
        heard += "first ";
        event.stopPropagation();
    });
    leaf->listen("touch", [&](Event&) { heard += "second "; });
    top->listen("touch", [&](Event&) { heard += "top "; });
    const auto event = make<Event>("touch", true);
    leaf->dispatch(event);
    EXPECT_EQ(heard, "first second ");
    top->dispatch(event); // kept and told elsewhere, it goes its way again
    EXPECT_EQ(heard, "first second top ");
}

TEST(EventDispatcher, AnErrorEndsTheDispatchesAroundItAndTheNextEventIsHeard) {
    const auto bus = make<EventDispatcher>();
    std::string heard, reported;
    setErrorHook([&](const UncaughtError& error) { reported = error.name + ": " + error.text + "\n" + error.stack; });
    const auto failing = bus->listen("inner", [](Event&) { throw std::runtime_error("broken"); });
    bus->listen("outer", [&](Event&) {
        bus->dispatch("inner");
        heard += "after";
    });

    runGuarded([&] { bus->dispatch("outer"); });
    EXPECT_EQ(heard, "");
    EXPECT_EQ(reported, "runtime_error: broken\n\"inner\" to EventDispatcher\n\"outer\" to EventDispatcher");

    // An error that somebody has taken care of on the way belongs to no later one.
    EXPECT_THROW(bus->dispatch("inner"), std::runtime_error);
    runGuarded([] { throw std::logic_error("alone"); });
    EXPECT_EQ(reported, "logic_error: alone\n");

    bus->unlisten(failing);
    runGuarded([&] { bus->dispatch("outer"); });
    EXPECT_EQ(heard, "after");
    setErrorHook({});
}

} // namespace
} // namespace olvara

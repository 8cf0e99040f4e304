#include "events/AppEvents.h"
#include "events/GameEvent.h"
#include "events/HelperEvent.h"
#include "events/MapEvent.h"
#include "events/ProfileEvent.h"
#include "events/UserEvent.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

TEST(AppEvents, CarryWhatTheirClassHasFieldsFor) {
    const Value data = Value::object({{"level", 3}, {"boosters", Value::list({"smash"})}, {"lockBoard", true}, {"drop", false}});
    const auto event = as<GameEvent>(makeAppEvent("startGame", data));
    ASSERT_TRUE(event);
    EXPECT_EQ(event->level, 3);
    EXPECT_EQ(event->boosters, Value::list({"smash"}));
    EXPECT_EQ(event->lockBoard, 1);
    EXPECT_FALSE(event->toValue().has("drop"));

    EXPECT_EQ(as<GameEvent>(makeAppEvent("startGame", "level"))->level, 0) << "a text has no entries";
}

TEST(AppEvents, AreFoundByTheirExactType) {
    EXPECT_TRUE(as<HelperEvent>(makeAppEvent("coolDownTick")));
    EXPECT_TRUE(as<ProfileEvent>(makeAppEvent("ProfileEvent::coolDownTick")));
    EXPECT_TRUE(as<MapEvent>(makeAppEvent("MapEvent::disposeMap")));
    EXPECT_TRUE(as<GameEvent>(makeAppEvent("GameEvent:rotateGemSpinners")));
    EXPECT_FALSE(makeAppEvent("GameEvent::rotateGemSpinners"));
    EXPECT_FALSE(makeAppEvent("nothing"));
}

} // namespace
} // namespace olvara

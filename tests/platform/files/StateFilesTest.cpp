#include "platform/files/StateFiles.h"
#include "platform/base/Log.h"
#include "tests/platform/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace olvara {
namespace {

using testing::ElementsAre;

class StateFilesTest : public testing::Test {
protected:
    void SetUp() override {
        sendLogTo([this](std::string_view line) { log.emplace_back(line); });
    }
    void TearDown() override { sendLogTo({}); }

    std::shared_ptr<ValueFile> file(const char* name) { return std::make_shared<ValueFile>(temporary.path / name); }
    void endTurn() {
        files.endTurn();
        files.wait();
        for (const auto& told : files.takeWritten())
            told();
    }

    TemporaryFolder temporary;
    std::vector<std::string> log;
    StateFiles files;
};

TEST_F(StateFilesTest, ATurnIsWrittenWithWhatItHoldsAtItsEnd) {
    const auto state = file("state");
    Value player = Value::object({{"diamonds", 10}, {"boosters", 0}});
    bool isTold = false;
    files.change(state, [player] { return player; });
    player.set("diamonds", 0);
    files.whenWritten([&] {
        isTold = true;
        EXPECT_EQ(file("state")->read(), Value::object({{"diamonds", 0}, {"boosters", 1}}));
    });
    player.set("boosters", 1);
    EXPECT_TRUE(state->read().isAbsent());
    endTurn();
    EXPECT_TRUE(isTold);
}

TEST_F(StateFilesTest, ANewerStateFollowsAnOlderOneHoweverFastTheyCome) {
    const auto state = file("state");
    std::vector<int> told;
    for (int turn = 1; turn <= 50; ++turn) {
        files.change(state, [turn] { return Value(turn); });
        files.whenWritten([&told, turn] { told.push_back(turn); });
        files.endTurn();
    }
    endTurn();
    EXPECT_EQ(state->read(), Value(50));
    EXPECT_EQ(told.size(), 50u);
    EXPECT_TRUE(std::ranges::is_sorted(told));
}

TEST_F(StateFilesTest, WhatCantBeWrittenKeepsTheOldFileAndHoldsUpNobody) {
    const auto state = file("state"), nowhere = file("state/below");
    files.change(state, [] { return Value("old"); });
    endTurn();

    Value endless = Value::list();
    endless.push(endless);
    int told = 0;
    files.change(state, [endless] { return endless; });
    files.change(nowhere, [] { return Value(1); });
    files.whenWritten([&] { ++told; });
    endTurn();
    endless.resize(0);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(state->read(), Value("old"));
    EXPECT_THAT(log, ElementsAre(testing::StartsWith("Cannot write to file: "), testing::StartsWith("Cannot write to file: ")));
}

} // namespace
} // namespace olvara

#pragma once

#include "tests/support/WholeGame.h"

#include <gmock/gmock.h>

#include <memory>

namespace olvara {

// Tests that play the whole game. They are skipped where its content hasn't been built.
class GameTest : public testing::Test {
protected:
    void SetUp() override {
        if (!WholeGame::isPacked())
            GTEST_SKIP() << "no content pack";
        game = std::make_unique<WholeGame>();
    }

    Value play(const std::string& command) { return game->play(command); }
    void tapWhenThere(const std::string& button) { game->tapWhenThere(button); }
    void pass(double seconds) { game->pass(seconds); }

    std::unique_ptr<WholeGame> game;
};

} // namespace olvara

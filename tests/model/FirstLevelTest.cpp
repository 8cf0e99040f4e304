#include "model/GameModel.h"
#include "model/LevelServices.h"
#include "model/LivesModel.h"
#include "model/UserModel.h"
#include "tests/controller/StartScene.h"

namespace olvara {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

// The game on a new phone, without its screens, against the real server.
class FirstLevel : public StartScene {
protected:
    FirstLevel() {
        write("remote/assets/mobileData.bin", deflate(encodeAmf3(json(R"({
            "CONFIG": {"OLVARAS": [0, 20], "STARS_PRIZE": [30, 50, 80], "FREE_LIFE_TIME": 1800, "MAX_LIVES_SLOTS": 5,
                       "ACTIVE_TIME_DURATION": 600, "ONLINE_USER_PING": 300},
            "LEVELS": [[1, "tasks", [50, 75, 90], {"score": 2000, "moves": [20, 18, 16],
                        "tasks": [{"taskType": "collectItems", "target": 1, "amount": 1}]}, "o o o"],
                       [2, "tasks", [50, 75, 90], {"score": 2000, "moves": [20, 18, 16]}, "o o o"]]
        })"))));
    }
    void enterModels() override {
        registerPlayerModels();
        registerLevelModels();
    }

    // What reached the server since the last look, with its arguments; without statistics, sale settings and the batches in
    // which the rest travels.
    std::vector<std::string> callsWithArguments() {
        std::vector<std::string> calls;
        for (const auto all = server.received(); seen < all.size(); ++seen) {
            const std::string& call = all[seen].call;
            if (kStatistics.contains(call) || call == "/getProgressiveSaleConfig" || call == "CallsService.processCalls")
                continue;
            const bool hasArguments = all[seen].fields.isList();
            calls.push_back(call + (hasArguments ? " " + encodeJson(all[seen].fields) : ""));
        }
        return calls;
    }
};

TEST_F(FirstLevel, AWinReachesTheServerToTheLastCoin) {
    start();
    const std::string id = Context::userModel().userId();
    const int cash = Context::userModel().cash(), lives = Context::livesModel().fullLives();

    GameModel& game = Context::gameModel();
    game.startGame(1, {});
    EXPECT_EQ(Context::livesModel().fullLives(), lives - 1);
    game.playing = true;
    game.session.score = 1500;
    game.tasks[0]->achieved = 1;
    game.session.movesLeft = 0;
    game.performGameEnding();
    run(4);
    Context::userModel().appendAlterCash(10); // the bombs of the ending
    Context::userModel().appendAlterCash(30); // the star
    run(2);

    const std::vector<std::string> calls = callsWithArguments();
    EXPECT_THAT(calls, ElementsAre("/initMobiGuest", StartsWith("InitService.initGame"), StartsWith("UserService.bulkAddOlvaras "),
                                   "LivesService.removeLife []", "UserService.saveUserData [1,1500,1,null,null,0]",
                                   "LivesService.addLife []", "UserService.removeCash [-40]"));
    for (int scene = 1001; scene <= 1013; ++scene)
        EXPECT_THAT(calls.at(2), HasSubstr("\"id\":" + std::to_string(scene)));
    EXPECT_EQ(server.record(id)->cash, cash + 40);
    EXPECT_EQ(Context::storageManager().userData()["userData"]["cash"], cash + 40);

    switchOff();
    start();
    EXPECT_EQ(Context::userModel().userId(), id);
    EXPECT_EQ(Context::userModel().cash(), cash + 40);
    EXPECT_EQ(Context::userModel().getLevelStars(1), 1);
    EXPECT_EQ(Context::userModel().getBestScore(1), 1500);
    EXPECT_EQ(Context::livesModel().fullLives(), lives);
}

} // namespace
} // namespace olvara

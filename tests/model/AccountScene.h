#pragma once

#include "events/OpenPanelEvent.h"
#include "model/FriendsModel.h"
#include "model/GameModel.h"
#include "model/HelpersModel.h"
#include "model/LevelServices.h"
#include "model/LivesModel.h"
#include "model/UserModel.h"
#include "tests/controller/StartScene.h"

namespace olvara {

// The game on a new phone, without its screens, against the real server, with a small shop and three chests. The guest has
// 100 diamonds, 500 coins and 5 of 5 lives.
class AccountScene : public StartScene {
protected:
    AccountScene() {
        server.clock().set(1767225600); // the phone's time too
        server.set("start", json(R"({"coins": 100, "cash": 500, "lives": 5, "lifeSlots": 5, "helpers": {"smash": 2}})"));
        write("remote/assets/mobileData.bin", deflate(encodeAmf3(json(R"({
            "CONFIG": {"OLVARAS": [0, 20], "STARS_PRIZE": [30, 50, 80], "FREE_LIFE_TIME": 1800, "MAX_LIVES_SLOTS": 5,
                       "ACTIVE_TIME_DURATION": 600, "ONLINE_USER_PING": 300, "RATE_PANEL_BONUS": 5, "CURRENCY_VALUE": 10},
            "EXPERIENCE_LEVELS": [[0, 0, 0], [100, 0, 0], [200, 10, 1], [300, 20, 2]],
            "XP_GOALS": [{"type": "chest", "olvaraId": 1, "chestId": 1, "xp": 100, "booster": "smash"},
                         {"type": "chest", "olvaraId": 1, "chestId": 3, "xp": 600, "booster": "stripes"}],
            "HELPERS": [["stripes", "preLevel", 30, "coins", true, 2, null, null, 3], ["smash", "inGame", 20, "coins", false, 5, null, null, 3],
                        ["extraMoves", "fixed", 9, "coins", false, 1, null, null, 1]],
            "LEVELS": [[1, "tasks", [50, 75, 90], {"score": 2000, "moves": [20, 18, 16]}, "o o o"],
                       [2, "tasks", [50, 75, 90], {"score": 2000, "moves": [20, 18, 16]}, "o o o"]]
        })"))));
    }

    void enterModels() override {
        registerPlayerModels();
        registerLevelModels();
        EventsMap::addPanel({OpenPanelEvent::CONNECTING_PANEL, &panelClass<Panel>});
    }

    void start(const Value& services = {}) {
        StartScene::start(services);
        // It comes once the tooltips' picture is there, and this package has no pictures.
        UserModel::EXPERIENCE_LEVELS = json("[[0, 0, 0], [100, 0, 0], [200, 10, 1], [300, 20, 2]]");
    }

    static UserModel& user() { return Context::userModel(); }
    static Value stored() { return Context::storageManager().userData()["userData"]; }
};

} // namespace olvara

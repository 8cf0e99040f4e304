#pragma once

#include "core/managers/StorageManager.h"
#include "model/EndGameLoopModel.h"
#include "model/FriendsModel.h"
#include "model/GameModel.h"
#include "model/HelpersModel.h"
#include "model/LevelServices.h"
#include "model/LevelsModel.h"
#include "model/LivesModel.h"
#include "model/TutorialsModel.h"
#include "model/UserModel.h"
#include "platform/value/Json.h"
#include "tests/support/TestShell.h"

#include <string>
#include <vector>

namespace olvara {

// The models on a phone that reaches no server, three plain levels, and a notebook of events.
class LevelWorld {
public:
    LevelWorld() : shell({}, enterModels) {
        Context::registerConfig(
            decodeJson(R"({"OLVARAS": [0, 20, 40], "STARS_PRIZE": [30, 50, 80], "FREE_LIFE_TIME": 1800, "ACTIVE_TIME_DURATION": 600})"));
        GameModel::SCORING = decodeJson(R"({"match3": 60, "killBoss": 500, "destroyGem": 10, "multipliers": [0, 1, 1.5, 2]})");
        loadLevels({"{}", "{}", "{}"});
        Context::userModel().loadUserData({});
        Context::livesModel().loadLives({});
    }

    // A level for each text: settings that go over those of a plain level.
    void loadLevels(const std::vector<std::string>& settings, const char* mode = "tasks", const char* layout = "o o o,o o o") {
        Value rows = Value::list();
        for (const std::string& text : settings) {
            Value parameters =
                decodeJson(R"({"score": 2000, "moves": [20, 18, 16], "tasks": [{"taskType": "collectItems", "target": 3, "amount": 5}]})");
            const Value own = decodeJson(text);
            for (const auto& [key, value] : own.entries())
                parameters.set(key, value);
            rows.push(Value::list({rows.size() + 1, mode, Value::list({50, 75, 90}), parameters, layout}));
        }
        Context::levelsModel().loadLevels(rows);
    }

    void play(int levelNo) {
        game().startGame(levelNo, {});
        game().playing = true;
    }
    void win(int levelNo, int score = 1500) {
        play(levelNo);
        game().session.score = score;
        game().endGame(GameModel::END_SUCCESS);
    }

    // Notes the types of events as they come.
    void note(std::initializer_list<const char*> types) {
        for (const char* type : types)
            Context::dispatcher().listen(type, [this](Event& event) { story.push_back(event.type); });
    }

    // What the server is to hear of levels and lives: "LivesService.removeLife []".
    std::vector<std::string> calls() const {
        std::vector<std::string> texts;
        const Value queue = Context::storageManager().userData()["callsQueue"];
        for (const Value& call : queue.items())
            if (call["method"] != "bulkAddOlvaras")
                texts.push_back(call["service"].toText() + "." + call["method"].toText() + " " + encodeJson(call["params"]));
        return texts;
    }

    // The same since the last look.
    std::vector<std::string> newCalls() {
        const auto all = calls();
        const std::vector<std::string> fresh(all.begin() + static_cast<std::ptrdiff_t>(seen), all.end());
        seen = all.size();
        return fresh;
    }

    GameModel& game() { return Context::gameModel(); }
    UserModel& user() { return Context::userModel(); }
    void run(double seconds) { shell.run(seconds); }

    std::vector<std::string> story;

private:
    static void enterModels() {
        registerPlayerModels();
        registerLevelModels();
    }

    std::size_t seen = 0; // calls
    TestShell shell;
};

} // namespace olvara

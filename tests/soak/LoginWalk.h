#pragma once

#include "server/GameServer.h"
#include "tests/soak/Audit.h"
#include "tests/soak/Buyer.h"
#include "tests/soak/Chance.h"
#include "tests/soak/Deeds.h"
#include "tests/soak/Phone.h"

#include <array>
#include <filesystem>
#include <fstream>
#include <memory>
#include <string>
#include <vector>

namespace olvara::soak {

// Somebody who logs in to his account and out again at any time and goes on meanwhile: he plays, pays, spins and loses lives, while
// requests and answers come late and in another order, server and network fail, and the game may end in the middle. In the end he has
// what he should, on the phone and at the server.
class LoginWalk {
public:
    LoginWalk(const std::filesystem::path& folder, unsigned seed);
    ~LoginWalk();

    enum Result { WELL, LOST, DOUBLED, STUCK };
    Result run();
    static constexpr std::array kPersons{"100000000099", "100000000098"}; // they share the phone

private:
    struct Step;
    static const std::vector<Step>& everyStep();

    // A game from its start to its end.
    struct Run {
        Run(LoginWalk& walk)
            : phone(walk.folder, walk.server.address(), walk.device, "on", walk.person), buyer(phone, *walk.till, walk.chance.seed()),
              deeds(walk.chance.seed()) {}
        Phone phone;
        Buyer buyer;
        Deeds deeds;
    };

    void switchOn();
    void setLateness();
    void pass(double seconds);
    void note(const std::string& what);
    void noteSlips();

    void settle();
    std::size_t callsSoFar();
    std::string trouble();
    Result judge();
    void letOthersLookIn();
    Result compare(const char* whose, const Wealth& has, const Wealth& due);
    Result compareWithServer();
    Result compareWithDeeds();
    Wealth wealthOfAll();
    std::vector<const char*> others();
    int merges();

    void playOn();
    void buy();
    void spin();
    void watchFilm();
    void loseLife();
    void logIn();
    void logOut();
    void logInAnew();
    void endSession();
    void switchNetwork();
    void failServer();
    void comeLate();
    void refuseMerges();
    void closeMessage();
    void restart();

    const std::filesystem::path folder;
    Chance chance;
    const char* const device;
    const char* person = kPersons[0]; // who logs in
    const bool endsSuddenly, hasPlayedElsewhere;
    GameServer server;
    const std::unique_ptr<Till> till = std::make_unique<Till>();
    Audit audit{*till};
    std::unique_ptr<Run> game;
    Wealth atFirst{};
    double time = 0, lateness = 0; // seconds
    int toldSlips = 0;
    std::ofstream steps;
};

} // namespace olvara::soak

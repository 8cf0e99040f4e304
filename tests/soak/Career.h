#pragma once

#include "tests/soak/Hand.h"

#include <atomic>

namespace olvara::soak {

// A player from the very first start to the last level and into the extra rounds, with nothing but his clumsy fingers. He does what
// lessons and panels want, more or less, runs errands in between, and has the phones, purses and networks that people have. Again and
// again he comes home and looks whether everything is there.
class Career {
public:
    Career(const std::filesystem::path& folder, unsigned seed, int levels);
    ~Career();

    enum Result { WELL, STUCK, DIFFERENT };
    Result run();

private:
    struct Trouble;
    struct Errand;
    struct Mishap;

    void switchOn();
    void startAgain();
    void act();
    void rest();
    void playLevel();
    void leadOn();
    void go(const Errand& errand);
    void suffer(const Mishap& mishap);
    void makeAllWell();
    void sleepWithoutLives();
    void notice(const Value& state);
    bool isOver() const;

    bool isHome(const Value& state);
    void goHome();
    void lookBack();

    WholeGame game{OLVARA_CONTENT};
    std::mt19937 chance;
    Hand hand;
    const int levels;
    std::atomic<double> now = 0; // unix seconds of the phone, by which the server lives

    int nextLook = 0;              // the number of won levels at which he does
    int attempt = 0, movesToMake = 0; // in the present level
    std::string lastSight;
    int sameSights = 0, gesturesWithoutWin = 0, won = 0;
};

} // namespace olvara::soak

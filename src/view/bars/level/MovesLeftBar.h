#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"
#include "platform/display/TextField.h"
#include "platform/time/Timeline.h"

#include <optional>
#include <string>

namespace olvara {

class GameEvent;

// The sign with the moves that are left. The last ones flash red. When a won level turns its spare moves into blasts, it becomes the
// money bank into which their coins fly; the bank only shows them, they are paid at the end of the level.
class MovesLeftBar : public Container {
public:
    MovesLeftBar();

    // Where coins fly to, on the stage; nothing before there was a bank.
    inline static std::optional<Point> moneyBankPosition;
    void addMoneyBank();
    void dispose() override;

private:
    std::string key(const char* part) const;
    Ref<TextField> createNumber(bool isWarning);
    void onMovesLeftChange(GameEvent& event);
    void refresh();
    void countUpTo(int moves);
    void show(int moves);
    void checkWarning(int moves);
    void endWarning();
    void createBank();
    void onCashAward(GameEvent& event);

    Ref<Image> support;
    Ref<TextField> lblMovesLeft, txtMovesLeft, txtMovesLeft2; // the second number is the red one
    Ref<Timeline> countUp;
    Ref<Tween> warning;
    int shownMoves = 0;

    Ref<Image> moneyBank, cash;
    Ref<TextField> txtCash;
    int currentCash = 0;
};

} // namespace olvara

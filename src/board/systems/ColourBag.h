#pragma once

#include "board/Colours.h"

#include <array>
#include <optional>
#include <vector>

namespace olvara::board {

class Play;

// From which new pieces take their colours. The difficulty aid helps a player who falls behind: one or two colours that no task
// asks for then come less often.
class ColourBag {
public:
    explicit ColourBag(Play& play);

    Colour anyOfLevel();    // by the level's own weights
    Colour takeNextColor(); // out of the bag, which is filled again when it is empty
    int getColorRate(Colour colour) const;
    bool isRateChangedForColor(Colour colour) const;

    void changeColorDropRate(); // looks again at how the player does
    void resetColorDropRates();
    int currentRigLevel = 0;      // 0 to 6; 0: every colour comes alike
    double currentRigPercent = 0; // by which a player has to be behind for that level

private:
    struct Rigged {
        Colour colour;
        int rigLevel;
    };
    void startAfresh(); // with normal rates
    void createColorRates();
    void generateColorsByRate();
    bool isEasy() const;
    bool isEasyWithThree() const; // colours
    bool mayHelp() const;
    int chooseLevel();
    void help(int level);
    double thresholdOf(int level) const;
    int levelForGap(double gap) const;
    bool switchEasyColour();
    bool releaseWantedColours();
    void rig(std::optional<Rigged>& rigged, int level, std::vector<Colour>& candidates);
    void release(std::optional<Rigged>& rigged);
    void rebalance();
    int& rateOf(Colour colour) { return colorRates[static_cast<std::size_t>(colour - 1)]; }
    int rateAt(int level) const;

    Play& play;
    int normalRate = 0;
    std::array<int, kPlainColours> colorRates{};
    std::vector<Colour> bag;
    std::optional<Rigged> first, second;
    bool easyModeColorSwitched = false;
};

} // namespace olvara::board

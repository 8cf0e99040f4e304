#pragma once

#include "model/vos/BottomSlotVO.h"
#include "model/vos/SlotVO.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// The codes of which the cells of a level consist, and the reading of boards written in them: rows parted by commas, cells
// by blanks, "oj o/ A:4 A".
class Serializer {
public:
    static constexpr std::string_view NOTHING = "-"; // alone: no cell
    static constexpr std::string_view NORMAL = "o";
    static constexpr std::string_view EMPTY = "O"; // a cell without a piece
    static constexpr std::string_view LOCKED = "/";
    static constexpr std::string_view DOUBLE_LOCKED = "X";
    static constexpr std::string_view ICED = "*";
    static constexpr std::string_view BLOCKER = "=";
    static constexpr std::string_view DOUBLE_BLOCKER = "~";
    static constexpr std::string_view STONE = "s";
    static constexpr std::string_view DOUBLE_STONE = "S";
    static constexpr std::string_view TRIPLE_STONE = "$";
    static constexpr std::string_view QUAD_STONE = "@";
    static constexpr std::string_view QUINT_STONE = "#";
    static constexpr std::string_view VIRUS_GENERATOR = "C";
    static constexpr std::string_view VIRUS = "c";
    static constexpr std::string_view MOVES_BOMB = "B";
    static constexpr std::string_view MAGIC_BALL = "?";
    static constexpr std::string_view BOSS = "A";         // four cells; the upper left one is "A:" and the immune colour
    static constexpr std::string_view COLOR_BASKET = "K"; // four cells; the upper left one is "K)1.3)10.12": colours, counts
    static constexpr std::string_view COLOR_BASKET_SMALL = "k"; // "k2:12": colour, count
    static constexpr std::string_view ROW_BOMB = "_";
    static constexpr std::string_view COLUMN_BOMB = "|";
    static constexpr std::string_view WRAPPED_BOMB = "+";
    static constexpr std::string_view X_BOMB = "x";
    static constexpr std::string_view COLOR_BOMB = "%";
    static constexpr std::string_view COLLECTABLE = "&";
    static constexpr std::string_view BLUEBERRY = "b";
    static constexpr std::string_view STUMP = "w";
    static constexpr std::string_view SILVER_COIN = "g";
    static constexpr std::string_view GOLDEN_COIN = "G";
    static constexpr std::string_view TORTOISE = "T";
    static constexpr std::string_view TORTOISE_NEST = "n";
    static constexpr std::string_view CAGE = "V"; // and its stage, 1 to 3
    static constexpr std::string_view CAGE_D = "v";
    static constexpr std::string_view MUSHROOM = "m";
    static constexpr std::string_view PIG = "P";
    static constexpr std::string_view SPITTER = "t"; // "t:3": the phase in which it starts, 1 to 8
    static constexpr std::string_view MOLE = "M";
    static constexpr std::string_view LADYBUG = "u";
    static constexpr std::string_view WBUCKET = "W"; // two cells, one above the other
    static constexpr std::string_view BULL = "U";
    static constexpr std::string_view MINION_GENERATOR = "I";
    static constexpr std::string_view MINION = "i";
    static constexpr std::string_view VDOLL = "L";
    static constexpr std::string_view JELLY = "j";
    static constexpr std::string_view DOUBLE_JELLY = "J";
    static constexpr std::string_view SLIME = "d";
    static constexpr std::string_view DOUBLE_SLIME = "D";
    static constexpr std::string_view WATER_SPOT = "e";
    static constexpr std::string_view WATER_BUCKET = "E";
    static constexpr std::string_view TOADSTOOL = "f";
    static constexpr std::string_view EGG = "h";
    static constexpr std::string_view EGG_SHELL = "H";
    static constexpr std::string_view RASPBERRY = "r";
    static constexpr std::string_view TELEPORTER_IN = ">";
    static constexpr std::string_view TELEPORTER_OUT = "<";
    static constexpr std::string_view DROP_ITEM = "q";
    static constexpr std::string_view EXIT_POINT = "^";
    static constexpr std::string_view CONVEYOR_BELT = "l";

    struct Board {
        LevelLayout layout; // no rows where the text is missing
        int bosses = 0;
    };
    // Reads whatever it gets: a letter that means nothing is kept and changes nothing.
    static Board deserializeLayout(const Value& levelStr);
    static std::vector<BottomSlotVO> deserializeBottomLayout(const Value& bottomLayout);

    // What is wrong with a board, a line for each fault: "row 2, cell 5: zo: there is no code z".
    static std::vector<std::string> faultsOf(const Value& levelStr);
    static std::optional<std::string> faultOfCell(std::string_view code);
};

} // namespace olvara

#include "model/Serializer.h"
#include "tests/ProjectFile.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

namespace olvara {
namespace {

using testing::ElementsAre;

TEST(SlotVO, TellsWhatIsInACell) {
    struct Case {
        const char* code;
        const char* content;
        bool exists, isEmpty, isGem;
        int color, phase;
    };
    const Case cases[] = {
        {"-", "-", false, false, false, 0, 0},    {"-j", "-jo", true, false, true, 0, 0},
        {"O", "O", true, true, false, 0, 0},      {"jO", "jO", true, true, false, 0, 0},
        {"3", "3o", true, false, true, 3, 0},     {"x2", "x2o", true, false, true, 2, 0},
        {"s", "so", true, false, true, 0, 0},     {"A:4", "A:4", true, false, true, 0, 4},
        {"A", "A", true, false, true, 0, 0},      {"k2:12", "k2:12", true, false, true, 0, 12},
        {"t:3", "t:3o", true, false, true, 3, 3}, {"t", "to", true, false, true, 0, 0},
        {"W", "W", true, false, true, 0, 0},      {"o5:", "o5:", true, false, true, 5, 0},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.code);
        const SlotVO cell(expected.code);
        EXPECT_EQ(cell.content, expected.content);
        EXPECT_EQ(cell.exists(), expected.exists);
        EXPECT_EQ(cell.isEmpty(), expected.isEmpty);
        EXPECT_EQ(cell.isGem(), expected.isGem);
        EXPECT_EQ(cell.color(), expected.color);
        EXPECT_EQ(cell.phase(), expected.phase);
    }
    EXPECT_TRUE(SlotVO("A:4").isBossCounted);
    EXPECT_FALSE(SlotVO("A").isBossCounted);
}

TEST(SlotVO, MissingNumbersOfABasketAreZero) {
    using Counters = SlotVO::ColorCounters;
    EXPECT_EQ(SlotVO("k2:12").colorBasketSmallCounters(), (Counters{{12}, {2}}));
    EXPECT_EQ(SlotVO("k").colorBasketSmallCounters(), (Counters{{0}, {0}}));
    EXPECT_EQ(SlotVO("K)1.3)10.12").colorBasketCounters(), (Counters{{10, 12}, {1, 3}}));
    EXPECT_EQ(SlotVO("K)1.3)10").colorBasketCounters(), (Counters{{10, 0}, {1, 3}}));
    EXPECT_EQ(SlotVO("K").colorBasketCounters().counts.size(), SlotVO("K").colorBasketCounters().colors.size());
}

TEST(Serializer, ReadsRowsAndCountsBosses) {
    const Serializer::Board board = Serializer::deserializeLayout("o A:4  A, - A A ,");
    ASSERT_EQ(board.layout.size(), 3u);
    EXPECT_EQ(board.layout[0].size(), 3u);
    EXPECT_EQ(board.layout[1].size(), 3u);
    EXPECT_TRUE(board.layout[2].empty());
    EXPECT_EQ(board.bosses, 1);

    for (const Value& none : {Value(), Value(nullptr), Value(""), Value("null")})
        EXPECT_TRUE(Serializer::deserializeLayout(none).layout.empty());
}

TEST(Serializer, NamesThePlaceOfEveryFault) {
    EXPECT_THAT(Serializer::faultsOf("o o,o zo"), ElementsAre("row 2, cell 2: zo: there is no code z"));
    EXPECT_THAT(Serializer::faultsOf("o o,o"), ElementsAre("row 2: 1 cells; all rows have the same 1 to 9"));
    EXPECT_THAT(Serializer::faultsOf(""), ElementsAre("0 rows; a board has 1 to 9"));
}

// The tool that makes the content checks the levels too. Both are held to the same table.
TEST(Serializer, AgreesWithTheContentToolAboutCells) {
    std::ifstream table(projectFile("tests/model/cell_codes.tsv"));
    int rows = 0;
    for (std::string line; std::getline(table, line); ++rows) {
        const std::size_t tab = std::min(line.find('\t'), line.size());
        const std::string fault = tab < line.size() ? line.substr(tab + 1) : "";
        EXPECT_EQ(Serializer::faultOfCell(line.substr(0, tab)).value_or(""), fault) << line;
    }
    EXPECT_GT(rows, 0);
}

} // namespace
} // namespace olvara

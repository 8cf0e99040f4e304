#include "model/Serializer.h"

#include "board/Kinds.h"
#include "core/utils/StringUtil.h"

#include <algorithm>
#include <regex>

namespace olvara {

namespace {

constexpr std::size_t kWidest = 9; // cells in a row, and rows

// Codes that need numbers. content/tools/levels.py knows the same rules.
struct NumberedCode {
    std::string_view code;
    std::regex form;
};
const std::vector<NumberedCode>& numberedCodes() {
    static const std::vector<NumberedCode> codes{
        {"A:", std::regex(R"(A:[1-6](?!\d))")},
        {"K)", std::regex(R"(K\)[1-6](\.[1-6])*\)\d+(\.\d+)*)")},
        {"k", std::regex(R"(^k[1-6]:\d+)")},
        {"t", std::regex(R"(t:[1-8](?!\d))")},
    };
    return codes;
}

constexpr std::string_view kCodesAroundPieces = "O/X*&ujJdDe><^l"; // what lies on, under or beside them

bool isCode(char letter) {
    const auto has = [letter](std::string_view codes) { return codes.find(letter) != std::string_view::npos; };
    return has(kCodesAroundPieces) || std::ranges::any_of(board::kKindTable, has, &board::KindRow::codes);
}

bool isDigit(char letter) { return letter >= '0' && letter <= '9'; }

std::vector<std::string> rowsOf(const Value& levelStr) {
    const std::string text = levelStr.toText();
    if (text.empty() || text == "null")
        return {};
    return StringUtil::split(text, ",");
}

std::vector<std::string> cellsOf(const std::string& row) {
    std::vector<std::string> cells;
    for (const std::string& part : StringUtil::split(StringUtil::trim(row), " "))
        if (!part.empty())
            cells.push_back(StringUtil::trim(part));
    return cells;
}

} // namespace

LevelLayout Serializer::deserializeLayout(const Value& levelStr) {
    LevelLayout layout;
    for (const std::string& rowText : rowsOf(levelStr)) {
        auto& row = layout.emplace_back();
        for (const std::string& code : cellsOf(rowText))
            row.emplace_back(code);
    }
    return layout;
}

std::vector<BottomSlotVO> Serializer::deserializeBottomLayout(const Value& bottomLayout) {
    std::vector<BottomSlotVO> objects;
    for (const Value& object : bottomLayout.items())
        objects.emplace_back(object);
    return objects;
}

std::vector<std::string> Serializer::faultsOf(const Value& levelStr) {
    std::vector<std::string> faults;
    const std::vector<std::string> rows = rowsOf(levelStr);
    if (rows.empty() || rows.size() > kWidest)
        faults.push_back(std::to_string(rows.size()) + " rows; a board has 1 to 9");

    std::size_t width = 0;
    for (std::size_t row = 0; row < rows.size(); ++row) {
        const std::string where = "row " + std::to_string(row + 1);
        const std::vector<std::string> cells = cellsOf(rows[row]);
        if (row == 0)
            width = cells.size();
        if (cells.size() != width || cells.empty() || cells.size() > kWidest)
            faults.push_back(where + ": " + std::to_string(cells.size()) + " cells; all rows have the same 1 to 9");
        for (std::size_t cell = 0; cell < cells.size(); ++cell)
            if (const auto fault = faultOfCell(cells[cell]))
                faults.push_back(where + ", cell " + std::to_string(cell + 1) + ": " + cells[cell] + ": " + *fault);
    }
    return faults;
}

std::optional<std::string> Serializer::faultOfCell(std::string_view code) {
    if (code == NOTHING)
        return {};
    std::string cell(code);
    for (const NumberedCode& numbered : numberedCodes()) {
        if (cell.find(numbered.code) == std::string::npos)
            continue;
        std::smatch match;
        if (!std::regex_search(cell, match, numbered.form))
            return "the numbers of " + std::string(numbered.code) + " are missing or wrong";
        cell = match.prefix().str() + match.suffix().str();
    }

    char color = 0;
    for (const char letter : cell) {
        if (!isDigit(letter) && !isCode(letter))
            return letter == '-' ? std::string("- stands alone") : std::string("there is no code ") + letter;
        if (isDigit(letter) && color)
            return "more than one colour";
        if (isDigit(letter))
            color = letter;
    }
    const char highest = cell.find(CAGE) == std::string::npos ? '6' : '3'; // of a cage it is the stage
    if (color && (color < '1' || color > highest))
        return std::string("there is no colour or stage ") + color;
    if (cell.find(EMPTY) != std::string::npos && cell.find_first_of("*/Xu") != std::string::npos)
        return "there is no piece to be covered";
    const std::vector<std::string> lists = StringUtil::split(code, ")"); // of a basket: colours and counts
    if (lists.size() == 3 && std::ranges::count(lists[1], '.') != std::ranges::count(lists[2], '.'))
        return "not every colour has its number";
    return {};
}

} // namespace olvara

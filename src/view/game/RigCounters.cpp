#include "view/game/RigCounters.h"

#include "board/Board.h"
#include "core/utils/DisplayUtil.h"
#include "model/LevelBoard.h"
#include "platform/value/NumberText.h"

#include <string>

namespace olvara {

namespace {

constexpr double kWidth = 60, kHeight = 24, kSize = 18;
constexpr std::uint32_t kOnPiece = 0xFFFFFF, kOnCover = 0xFF0000;

std::string amount(double number) { return number > 0 ? numberText(number) : ""; }

// In the upper left corner of a cell, above all else there.
void write(Ref<TextField>& field, Container& place, Point corner, std::uint32_t colour, const std::string& text) {
    if (!field) {
        if (text.empty())
            return;
        field = DisplayUtil::createTextField("", kSize, colour, kWidth, kHeight, {}, "left", true);
        field->setPosition(corner.x, corner.y);
    }
    field->setText(text);
    place.addChild(field);
}

} // namespace

void RigCounters::show(const board::Attempt& attempt) {
    const board::RigReport report = attempt.rigReport();
    if (!report.showsPrices())
        return;
    constexpr double kCell = LevelBoard::kCellSize;
    for (const board::RigReport::CellPrice& price : report.prices) {
        const auto [row, column] = price.cell;
        write(onCovers[{row, column}], covers, Point{column * kCell, row * kCell}, kOnCover, amount(price.cover));
        const board::Piece* piece = attempt.board().at(price.cell);
        Container* const view = piece && piece->cell == price.cell ? viewOf(piece->number) : nullptr;
        if (!view)
            continue;
        const std::string toughSpot = price.toughSpotMultiplier > 0 ? " [" + amount(price.toughSpotMultiplier) + "]" : "";
        write(onPieces[piece->number], *view, Point{-kCell / 2, -kCell / 2}, kOnPiece, amount(price.piece) + toughSpot);
    }
}

} // namespace olvara

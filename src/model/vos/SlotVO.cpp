#include "model/vos/SlotVO.h"

#include "model/Serializer.h"

namespace olvara {

namespace {

constexpr std::string_view kPiecesOfTheirOwn = "AKkW"; // they need no further letter for the piece

} // namespace

SlotVO::SlotVO(std::string_view code) : content(code) {
    if (content == Serializer::NOTHING || content == Serializer::EMPTY || has(Serializer::NORMAL))
        return;

    isBossCounted = has("A:");
    holdsPiece = hasAny(kPiecesOfTheirOwn);
    // Whatever else is in a cell lies on or under an ordinary piece, unless the cell is said to be empty.
    if (!holdsPiece && !isEmpty())
        content += Serializer::NORMAL;
}

bool SlotVO::isGem() const { return holdsPiece || hasAny("o_|+bgGw%"); }

} // namespace olvara

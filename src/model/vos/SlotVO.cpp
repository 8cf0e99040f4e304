#include "model/vos/SlotVO.h"

#include "model/Serializer.h"

namespace olvara {

namespace {

constexpr std::string_view kPiecesOfTheirOwn = "AKkW"; // they need no further letter for the piece

} // namespace

SlotVO::SlotVO(std::string_view code) : content(code) {
    if (content == Serializer::NOTHING || content == Serializer::EMPTY || has(Serializer::NORMAL))
        return;

    // Whatever else is in a cell lies on or under an ordinary piece, unless the cell is said to be empty.
    if (!isEmpty() && content.find_first_of(kPiecesOfTheirOwn) == std::string::npos)
        content += Serializer::NORMAL;
}

} // namespace olvara

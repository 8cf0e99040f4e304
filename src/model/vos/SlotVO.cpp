#include "model/vos/SlotVO.h"

#include "core/utils/ObjectUtil.h"
#include "core/utils/StringUtil.h"
#include "model/Serializer.h"

#include <cctype>

namespace olvara {

namespace {

constexpr std::string_view kDigits = "0123456789";
constexpr std::string_view kPiecesOfTheirOwn = "AKkW"; // they need no further letter for the piece

std::vector<int> numbersOf(std::string_view list) {
    std::vector<int> numbers;
    for (const std::string& number : StringUtil::split(list, "."))
        numbers.push_back(ObjectUtil::toInt(number));
    return numbers;
}

std::string_view pieceAt(const std::vector<std::string>& pieces, std::size_t index) {
    return index < pieces.size() ? std::string_view(pieces[index]) : std::string_view();
}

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

int SlotVO::color() const {
    if (has(Serializer::COLOR_BASKET_SMALL) || has(Serializer::COLOR_BASKET) || has("A:"))
        return 0;
    const std::size_t digit = content.find_first_of(kDigits);
    return digit == std::string::npos ? 0 : content[digit] - '0';
}

bool SlotVO::isGem() const { return holdsPiece || hasAny("o_|+bgGw%"); }
bool SlotVO::isJelly() const { return hasAny("jJ"); }
bool SlotVO::isLadybug() const { return has(Serializer::LADYBUG); }
bool SlotVO::isTortoise() const { return has(Serializer::TORTOISE); }
bool SlotVO::isMole() const { return has(Serializer::MOLE); }
bool SlotVO::isPig() const { return has(Serializer::PIG); }
bool SlotVO::isCage() const { return has(Serializer::CAGE); }
bool SlotVO::isCageD() const { return has(Serializer::CAGE_D); }
bool SlotVO::isMushroom() const { return has(Serializer::MUSHROOM); }
bool SlotVO::isStone() const { return hasAny("sS$@#"); }
bool SlotVO::isVirus() const { return hasAny("cC"); }
bool SlotVO::isVirusGenerator() const { return has(Serializer::VIRUS_GENERATOR); }
bool SlotVO::isCollectable() const { return has(Serializer::COLLECTABLE); }
bool SlotVO::isMinion() const { return hasAny("iI"); }
bool SlotVO::isVDoll() const { return has(Serializer::VDOLL); }

int SlotVO::phase() const {
    const auto isDigit = [this](std::size_t place) {
        return place < content.size() && std::isdigit(static_cast<unsigned char>(content[place]));
    };
    for (std::size_t colon = content.find(':'); colon != std::string::npos; colon = content.find(':', colon + 1)) {
        const std::size_t number = isDigit(colon + 1) ? colon + 1 : colon + 2; // one letter may stand between
        if (isDigit(number))
            return ObjectUtil::toInt(content.substr(number));
    }
    return 0;
}

SlotVO::ColorCounters SlotVO::colorBasketCounters() const {
    const std::vector<std::string> pieces = StringUtil::split(content, ")");
    ColorCounters counters{numbersOf(pieceAt(pieces, 2)), numbersOf(pieceAt(pieces, 1))};
    counters.counts.resize(counters.colors.size());
    return counters;
}

SlotVO::ColorCounters SlotVO::colorBasketSmallCounters() const {
    const std::vector<std::string> pieces = StringUtil::split(content, ":");
    const std::string_view color = pieceAt(pieces, 0);
    return {{ObjectUtil::toInt(pieceAt(pieces, 1))}, {ObjectUtil::toInt(color.empty() ? color : color.substr(1))}};
}

} // namespace olvara

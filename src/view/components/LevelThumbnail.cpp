#include "view/components/LevelThumbnail.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/ArrayUtil.h"
#include "model/LevelsModel.h"
#include "platform/display/Image.h"

#include <algorithm>
#include <span>

namespace olvara {

namespace {

constexpr double kCell = 84, kGap = 5;
constexpr double kLarge = 2.1; // of what covers two cells, with the gap

enum class Extent { cell, tall, square };

// What a letter in a cell looks like. The first one that the cell has counts. Of what covers several cells only the first cell has a
// picture: it has the same letter beside or below it.
struct Miniature {
    char code;
    const char* name;
    bool hasColour = false;
    Extent extent = Extent::cell;
};

constexpr Miniature kItems[] = {
    {'E', "waterBucket"},
    {'f', "toadstool"},
    {'w', "stump"},
    {'r', "raspberry"},
    {'H', "eggShell"},
    {'h', "egg2"},
    {'~', "doubleBlocker"},
    {'=', "blocker"},
    {'s', "stone1"},
    {'m', "mushroom3"},
    {'b', "blueberry"},
    {'T', "tortoise2"},
    {'n', "tortoisenest"},
    {'U', "bull"},
    {'t', "spitter1"},
    {'g', "silverc"},
    {'G', "goldc"},
    {'V', "cage3"},
    {'v', "caged3"},
    {'P', "mole"},
    {'M', "pig"},
    {'S', "stone2"},
    {'$', "stone3"},
    {'@', "stone4"},
    {'#', "stone5"},
    {'C', "virusGenerator"},
    {'c', "virus"},
    {'L', "voodoo"},
    {'i', "minion"},
    {'I', "minionGenerator"},
    {'B', "movesBomb", true},
    {'?', "magicBall", true},
    {'A', "boss", false, Extent::square},
    {'K', "cbasket", false, Extent::square},
    {'W', "wbucket", false, Extent::tall},
    {'k', "cbasketsmall"},
    {'-', "nothing"},
};

constexpr Miniature kGround[] = {
    {'>', "teleporterIn"}, {'<', "teleporterOut"}, {'e', "waterSpot"},   {'d', "slime"},
    {'D', "doubleSlime"},  {'j', "jelly"},         {'J', "doubleJelly"},
};

constexpr Miniature kCovers[] = {{'/', "locked"}, {'X', "doubleLocked"}, {'*', "iced"}};

bool has(const SlotVO& cell, char code) { return cell.has({&code, 1}); }

const Miniature* find(std::span<const Miniature> table, const SlotVO& cell) {
    const auto found = std::ranges::find_if(table, [&cell](const Miniature& one) { return has(cell, one.code); });
    return found == table.end() ? nullptr : &*found;
}

bool isThere(const LevelLayout& layout, std::size_t row, std::size_t column, char code) {
    return row < layout.size() && column < layout[row].size() && has(layout[row][column], code);
}

// Does it begin here?
bool beginsAt(const LevelLayout& layout, int row, int column, const Miniature& item) {
    const bool goesDown = item.extent == Extent::cell || isThere(layout, row + 1, column, item.code);
    return goesDown && (item.extent != Extent::square || isThere(layout, row, column + 1, item.code));
}

} // namespace

void LevelThumbnail::update(int levelNo) {
    removeChildren(0, -1, true);
    const Ref<LevelVO> level = Context::levelsModel().getLevel(levelNo);
    if (!level)
        return;
    const auto board = make<Container>();
    for (std::size_t row = 0; row < level->layout.size(); ++row)
        for (std::size_t column = 0; column < level->layout[row].size(); ++column)
            if (level->layout[row][column].exists())
                addCell(*board, *level, static_cast<int>(row), static_cast<int>(column));
    addChild(board);
    AlignUtil::fit(Rectangle{0, 0, SIDE, SIDE}, board);
}

void LevelThumbnail::addCell(Container& board, const LevelVO& level, int row, int column) const {
    const SlotVO& cell = level.layout[row][column];
    const std::string colour =
        level.colors.empty() ? "1" : std::to_string(ArrayUtil::getRandomElement(level.colors, Runtime::application().lookRandom()));
    const Point place = Point{double(column), double(row)} * (kCell + kGap);

    std::string item = cell.isGem() ? "gem" + colour : "";
    Point size{kCell, kCell}, itemSize = size;
    if (const Miniature* found = find(kItems, cell)) {
        const bool isShown = beginsAt(level.layout, row, column, *found);
        item = isShown ? found->name + (found->hasColour ? colour : "") : "";
        if (isShown && found->extent == Extent::square)
            size = itemSize = size * kLarge;
        else if (isShown && found->extent == Extent::tall)
            itemSize.y *= kLarge;
    }
    if (const Miniature* found = find(kGround, cell))
        addPicture(board, found->name, place, size);
    addPicture(board, item, place, itemSize);
    if (const Miniature* found = find(kCovers, cell))
        addPicture(board, found->name, place, size);
}

void LevelThumbnail::addPicture(Container& board, const std::string& name, Point cell, Point size) const {
    const auto texture = name.empty() ? Ref<Texture>() : Context::assetsManager().getTexture("thumbnail/mini" + name);
    if (!texture)
        return;
    const auto picture = make<Image>(texture);
    picture->setWidth(size.x);
    picture->setHeight(size.y);
    picture->setPosition(cell);
    board.addChild(picture);
}

} // namespace olvara

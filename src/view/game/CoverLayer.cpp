#include "view/game/CoverLayer.h"

#include "controller/Context.h"
#include "core/managers/SoundsManager.h"
#include "view/game/BoardPictures.h"
#include "view/game/GemView.h"

#include <algorithm>
#include <iterator>
#include <string>

namespace olvara {

namespace {

using board::CoverKind;

struct CoverLook {
    CoverKind kind;
    std::string_view clip;
    std::string_view rest[2]; // with one layer, and with more
    std::string_view hit[2];  // from one layer to none, from more to fewer
    std::string_view still;
    std::string_view sounds[2]; // of such hits
};
constexpr CoverLook kLooks[] = {
    {CoverKind::jelly, "Board_Jelly", {"idle1", "idle2"}, {"single", "double"}, "gems/jelly", {"", "doubleJelly"}},
    {CoverKind::slime, "Board_Sand", {"idle1", "idle2"}, {"single", "double"}, "gems/slime", {"slimeBreak", "slimeBreak"}},
    {CoverKind::waterSpot, "Board_Milk", {"milkIdle", "milkIdle"}, {"", ""}, "gems/waterSpot", {"waterBreak", "waterBreak"}},
};

constexpr double kLeastPause = 1, kMostPause = 32; // seconds

} // namespace

CoverLayer::CoverLayer(Tweens& motion, const board::BoardPlan& plan) : motion(motion) {
    setTouchable(false);
    for (int row = 0; row < static_cast<int>(plan.rows.size()); ++row)
        for (int column = 0; column < static_cast<int>(plan.rows[static_cast<std::size_t>(row)].size()); ++column) {
            const board::CellPlan& cell = plan.rows[static_cast<std::size_t>(row)][static_cast<std::size_t>(column)];
            cover({row, column}, cell.cover, cell.coverLayers);
        }
}

void CoverLayer::cover(board::Cell cell, CoverKind kind, int layers) {
    Ref<DisplayObject>& picture = pictures[{cell.row, cell.column}];
    if (picture)
        picture->removeFromParent(true);
    picture = nullptr;
    const auto look = std::ranges::find(kLooks, kind, &CoverLook::kind);
    if (layers == 0 || look == std::end(kLooks))
        return;
    const std::string rest(look->rest[layers > 1]);
    picture = BoardPictures::make(std::string(look->clip), rest, std::string(look->still));
    BoardPictures::idle(motion, picture, rest, kLeastPause, kMostPause);
    picture->setPosition(GemView::placeOf(cell));
    addChild(picture);
}

void CoverLayer::show(const board::Covered& news) {
    const auto look = std::ranges::find(kLooks, news.cover, &CoverLook::kind);
    const Ref<DisplayObject> picture = pictures[{news.cell.row, news.cell.column}];
    const bool isHit = news.layers < news.before;
    if (isHit && look != std::end(kLooks)) {
        Context::soundsManager().playSound(std::string(look->sounds[news.before > 1]));
        const auto rest = [this, news] { cover(news.cell, news.cover, news.layers); };
        if (BoardPictures::play(picture, std::string(look->hit[news.before > 1]), rest))
            return;
    }
    cover(news.cell, news.cover, news.layers);
}

} // namespace olvara

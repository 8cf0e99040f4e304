#include "view/components/lessons/WordsPlace.h"

#include "board/Board.h"
#include "controller/Context.h"
#include "core/managers/LayersManager.h"
#include "core/ui/Button.h"
#include "core/ui/Panel.h"
#include "core/utils/AlignUtil.h"
#include "model/GameModel.h"
#include "model/LevelBoard.h"
#include "platform/display/TextField.h"
#include "view/tasks/TaskView.h"

#include <algorithm>
#include <cmath>

namespace olvara {

namespace {

constexpr Point kMargin{12, 8}; // the crab's claws look out of its words
constexpr double kStep = 12;    // between the places that are tried
constexpr double kWay = 30;     // what each unit of the way to the subject costs
constexpr Point kAroundText{22, 22};

Rectangle grown(const Rectangle& area, Point by) { return {area.x - by.x, area.y - by.y, area.width + 2 * by.x, area.height + 2 * by.y}; }

} // namespace

void WordsPlace::spareLighted(const Rectangle& area, Point around) { spared.push_back({grown(area, around), kLighted}); }

void WordsPlace::spareBoard() {
    const GameModel& game = Context::gameModel();
    if (!game.attempt())
        return;
    const double size = LevelBoard::kCellSize * game.boardScale;
    for (const board::Cell cell : game.attempt()->board().cells())
        spared.push_back({{game.boardPos.x + cell.column * size, game.boardPos.y + cell.row * size, size, size}, kSeen});
}

void WordsPlace::spareBeneath(const Panel& lesson, Point subject) {
    const LayersManager& layers = Context::layersManager();
    for (int i = layers.numChildren(LayersManager::PANELS_LAYER) - 1; i >= 0; --i) {
        const Ref<DisplayObject> view = layers.getChildAt(i, LayersManager::PANELS_LAYER);
        auto* const panel = dynamic_cast<Panel*>(view.get());
        if (panel && panel != &lesson && !panel->closing() && panel->hitTest(panel->globalToLocal(subject)))
            return spareTextsAndButtons(*panel);
    }
    for (const int layer : {LayersManager::SCREENS_LAYER, LayersManager::BARS_LAYER})
        spareTextsAndButtons(*layers.getLayer(layer));
}

void WordsPlace::spareTextsAndButtons(const DisplayObject& view) {
    if (!view.visible() || view.alpha() == 0)
        return;
    if (const auto* const text = dynamic_cast<const TextField*>(&view); text && !text->text().empty())
        spared.push_back({grown(text->matrixTo(nullptr).boundsOf(text->textBounds()), kAroundText), kReadable});
    if (const auto* const button = dynamic_cast<const Button*>(&view); button && button->isEnabled())
        spared.push_back({button->boundsIn(nullptr), kSeen});
    if (const auto* const goal = dynamic_cast<const TaskView*>(&view))
        spared.push_back({goal->boundsIn(nullptr), kSeen});
    if (const auto* const wish = dynamic_cast<const TaskBubble*>(&view)) // its picture says as much as its text
        spared.push_back({wish->boundsIn(nullptr), kReadable});
    if (const auto* const container = dynamic_cast<const Container*>(&view))
        for (int i = 0; i < container->childCount(); ++i)
            spareTextsAndButtons(*container->childAt(i));
}

double WordsPlace::hiddenBy(const Rectangle& words) const {
    double cost = 0;
    for (const Spared& thing : spared) {
        const Rectangle hidden = thing.area.intersectedWith(words);
        cost += hidden.width * hidden.height * thing.cost;
    }
    return cost;
}

Rectangle WordsPlace::find(const Rectangle& usual, Point subject) const {
    const Point last = AlignUtil::screenSize() - Point{usual.width, usual.height} - kMargin;
    Rectangle best = usual;
    best.x = std::max(kMargin.x, std::min(usual.x, last.x));
    best.y = std::max(kMargin.y, std::min(usual.y, last.y));
    if (hiddenBy(best) == 0)
        return best;

    double least = INFINITY;
    for (double y = kMargin.y; y <= last.y; y += kStep)
        for (double x = kMargin.x; x <= last.x; x += kStep) {
            const Rectangle words{x, y, usual.width, usual.height};
            const Point way = words.centre() - subject;
            const double wayCost = std::hypot(way.x, way.y) * kWay;
            if (wayCost >= least)
                continue;
            if (const double cost = wayCost + hiddenBy(words); cost < least) {
                least = cost;
                best = words;
            }
        }
    return best;
}

} // namespace olvara

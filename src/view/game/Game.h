#pragma once

#include "board/News.h"
#include "core/ui/Panel.h"
#include "platform/display/Container.h"
#include "platform/time/Tweens.h"
#include "view/game/BoardEffects.h"
#include "view/game/BoardInput.h"
#include "view/game/CoverLayer.h"
#include "view/game/Fixtures.h"
#include "view/game/GemView.h"
#include "view/game/Hint.h"
#include "view/game/RigCounters.h"

#include <memory>
#include <vector>

namespace olvara {

// The board of the level being played, on the level screen. It lets the board's time pass, shows what its rules tell, and takes the
// player's touches. All that moves on it runs on the board's own clock, so that picture and rules never part.
class Game : public Container {
public:
    Game();

private:
    // What lasts for one level.
    struct Scene {
        Ref<Container> board, pieces, effectsLayer;
        Ref<CoverLayer> covers;
        std::vector<Ref<GemView>> views; // by the number of the piece
        std::unique_ptr<Fixtures> fixtures;
        std::unique_ptr<BoardEffects> effects;
        std::unique_ptr<Hint> hint;
        std::unique_ptr<BoardInput> input;
        std::unique_ptr<RigCounters> rigCounters; // where the game data asks for them
        bool isOver = false;                      // it is only seen until the curtain has closed
    };

    void onStartGame();
    void onEndGame();
    void clear();
    void onResize();
    void fit(const Ref<DisplayObject>& frame);
    void showTargets();
    void hideTargets();
    void letTimePass(double seconds);
    void onNews(const board::News& news);

    void tell(const board::Appeared& news);
    void tell(const board::Moved& news);
    void tell(const board::Changed& news);
    void tell(const board::Gone& news);
    void tell(const board::TaskTold& news);
    void tell(const board::Cue& news);
    void tell(const board::Covered& news) { scene->covers->show(news); }
    void tell(const board::Thrown& news);
    void tell(const board::Blast& news) { scene->effects->show(news); }
    void tell(const board::ScoredPoints& news) { scene->effects->show(news); }
    void tell(const board::BossTold&) {}  // the level screen shows the boss
    void tell(const board::MovesTold&) {} // and the moves

    GemView* viewOf(board::PieceNumber piece) const; // nullptr once it has gone
    GemView* viewAt(board::Cell cell) const;
    void add(const board::Piece& piece, const board::Look& look);

    Tweens motion;
    double untilStep = 0; // seconds to the board's next step
    std::unique_ptr<Scene> scene;
    Ref<Panel> targets; // while a booster is aimed
};

} // namespace olvara

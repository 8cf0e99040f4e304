#include "view/components/FlyingPrize.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/LayersManager.h"
#include "core/managers/SoundsManager.h"
#include "core/utils/AlignUtil.h"

#include <algorithm>
#include <utility>

namespace olvara {

namespace {

constexpr double kFlight = 0.9, kScaleInBar = 0.8; // seconds
constexpr double kSag = 0.15; // of the way

constexpr int kMostHearts = 5;
constexpr double kHeartWidth = 100, kBetweenHearts = 0.12, kGrow = 0.35, kRest = 0.15, kRise = 0.8; // units, seconds

Ref<Image> addPicture(const char* name, Point place) {
    const auto picture = make<Image>(Context::assetsManager().getTexture(name));
    picture->centrePivot();
    picture->setTouchable(false);
    picture->setPosition(place);
    Context::layersManager().addChild(picture, LayersManager::PANELS_LAYER);
    return picture;
}

} // namespace

void flyToBar(const char* picture, Point from, const Ref<DisplayObject>& bar, double delay, std::function<void()> onArrival) {
    if (!bar || !bar->stage())
        return;
    const auto prize = addPicture(picture, from);
    prize->setVisible(false);
    const Rectangle place = bar->ownBounds();
    const Point goal = bar->localToGlobal({place.x + prize->width() / 2, place.centre().y});
    const Point beneathWay = (from + goal) * 0.5 + Point{0, (goal - from).length() * kSag}; // the bars lie at the screen's edge
    AlignUtil::flyPath(prize, goal, {.scale = kScaleInBar, .onComplete = [prize = prize.get(), onArrival = std::move(onArrival)] {
                                         prize->removeFromParent(true);
                                         Context::soundsManager().playSound("coinCollect");
                                         onArrival();
                                     }, .duration = kFlight, .delay = delay, .points = {beneathWay}});
}

void sendHearts(int friends) {
    const int hearts = std::min(friends, kMostHearts);
    Tweens& tweens = Runtime::application().tweens();
    for (int i = 0; i < hearts; ++i) {
        const auto heart = addPicture("helpers/life", AlignUtil::screenCenter() + Point{(i - (hearts - 1) / 2.0) * kHeartWidth, 0});
        heart->setScale(0);
        const double delay = i * kBetweenHearts;
        tweens.to(*heart, kGrow, {{prop::scale, 1}}, {.delay = delay, .ease = Ease::backOut});
        tweens.to(*heart, kRise, {{prop::y, -heart->ownBounds().height}},
                  {.delay = delay + kGrow + kRest, .ease = Ease::cubicIn, .onComplete = [heart = heart.get()] {
                       heart->removeFromParent(true);
                   }});
    }
    if (hearts > 0)
        Context::soundsManager().playSound("collectPrize");
}

} // namespace olvara

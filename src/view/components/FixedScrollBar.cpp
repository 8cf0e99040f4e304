#include "view/components/FixedScrollBar.h"

#include "controller/Context.h"
#include "core/managers/AssetsManager.h"
#include "core/utils/DisplayUtil.h"
#include "platform/display/Stage.h"
#include "platform/display/Touch.h"
#include "view/components/ScrollBar.h"

namespace olvara {

namespace {

constexpr double kBesideList = 2;                        // units
constexpr double kGrooveStretches = 10, kGrooveEnds = 229; // heights of its picture

} // namespace

FixedScrollBar::FixedScrollBar(const Ref<ScrollContainer>& list, const Ref<Texture>& picture, double first, double second)
    : list(list), groove(make<SliceImage>(Context::assetsManager().getTexture("panels/scrollerTrack"), kGrooveStretches, kGrooveEnds)),
      handle(make<SliceImage>(picture, first, second)) {
    addChild(groove);
    addChild(handle);
    setVisible(false);
    DisplayUtil::setHandCursor(this, true);
    listen(FrameEvent::kType, this, &FixedScrollBar::follow);
    listen("touch", this, &FixedScrollBar::onTouch);
}

void FixedScrollBar::follow() {
    const ScrollContainer* const shown = list.get();
    const double last = shown ? shown->maxScrollPosition() : 0;
    setVisible(last > 0 && shown->visible());
    if (!visible())
        return;
    const Rectangle window = shown->ownBounds();
    setPosition(shown->x() + window.width + kBesideList, shown->y());
    groove->setHeight(window.height);
    handle->setHeight(ScrollBar::heightFor(*shown));
    handle->setY(shown->scrollPosition() / last * (window.height - handle->height()));
}

void FixedScrollBar::onTouch(TouchEvent& event) {
    const Touch* const touch = event.touchOn(*this);
    ScrollContainer* const moved = list.get();
    if (!touch || !moved || touch->phase == TouchPhase::ended) {
        grip.reset();
        return;
    }
    const double pointer = touch->in(*this).y, onHandle = pointer - handle->y(), height = handle->height();
    if (touch->phase == TouchPhase::began)
        grip = onHandle >= 0 && onHandle < height ? onHandle : height / 2;
    if (grip)
        moved->scrollTo((pointer - *grip) / (groove->height() - height) * moved->maxScrollPosition());
}

} // namespace olvara

#include "olvara/view/flat/FishLine.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/LayersManager.h"
#include "core/managers/SoundsManager.h"
#include "olvara/Spaces.h"
#include "view/components/ViewParts.h"

namespace olvara {

namespace {

constexpr double kTime = 5000, kFade = 0.3; // milliseconds, seconds

} // namespace

void FishLine::createChildren() {
    const ViewParts parts(*this, "FishBar");
    parts.image("bubble1", "bars/taskBubble1")->centrePivot();
    parts.image("bubble2", "bars/taskBubble2")->centrePivot();
    parts.image("bubble3", "bars/speechBubble");
    text = parts.text("txtLine", "");
    setTouchable(false);
}

void FishLine::show(const std::string& line) {
    if (!text)
        createChildren();
    Context::layersManager().addChildAt(this, 0, LayersManager::PANELS_LAYER);
    Application& application = Runtime::application();
    application.timers().cancel(fading);
    application.tweens().killOf(*this);
    setAlpha(1);
    setVisible(true);
    text->setText(line);
    Context::soundsManager().playSound("olvaraSkit");
    fading = application.timers().after(kTime, this, [this] {
        Runtime::application().tweens().to(*this, kFade, {{prop::alpha, 0}}, {.onComplete = [this] { clear(); }});
    });
}

void FishLine::clear() { setVisible(false); }

void FishLine::follow(const DisplayObject& hub, Point place) {
    if (parent() && visible())
        setPosition(Spaces::between(hub, place, *parent()));
}

} // namespace olvara

#include "olvara/view/flat/OlvaraCurrencyValue.h"

#include "controller/Context.h"
#include "controller/RenderLayersManager.h"
#include "core/Runtime.h"
#include "core/managers/LayoutManager.h"
#include "core/utils/DisplayUtil.h"
#include "olvara/Spaces.h"
#include "view/components/ViewParts.h"

namespace olvara {

void OlvaraCurrencyValue::show(int value, const std::string& kind, Point pixels) {
    Stage& stage = RenderLayersManager::topLayer->stage();
    const auto label = make<OlvaraCurrencyValue>(value, kind);
    label->setPosition(Spaces::fromPixels(stage, pixels));
    stage.addChild(label);
    label->rise();
}

OlvaraCurrencyValue::OlvaraCurrencyValue(int value, const std::string& kind) {
    setTouchable(false);
    const ViewParts parts(*this, "OlvaraCurrencyValue");
    parts.image(kind, kind == "coins" ? "olvara/coin" : "olvara/" + kind);
    parts.text("txtValue", "+" + std::to_string(value));
    centrePivot();
}

void OlvaraCurrencyValue::rise() {
    Tweens& tweens = Runtime::application().tweens();
    setScale(0.5);
    setAlpha(0);
    tweens.to(*this, 0.2, {{prop::alpha, 1}});
    tweens.to(*this, 0.3, {{prop::scale, 1.3}});
    tweens.to(*this, 0.2, {{prop::scale, 1}}, {.delay = 0.3, .ease = Ease::linear});
    tweens.to(*this, 2, {{prop::y, y() - 150}}, {.ease = Ease::linear});
    tweens.to(*this, 0.5, {{prop::alpha, 0}}, {.delay = 1.5, .onComplete = [this] { removeFromParent(true); }});
}

} // namespace olvara

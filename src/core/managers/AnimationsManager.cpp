#include "core/managers/AnimationsManager.h"

#include "core/Runtime.h"

#include <algorithm>

namespace olvara {

void AnimationsManager::addTextureAtlases(const std::vector<AtlasDescriptor>& atlases) {
    for (const AtlasDescriptor& atlas : atlases)
        if (assets->hasAtlas(atlas.name))
            atlasNames.insert(atlas.name);
}

void AnimationsManager::removeTextureAtlases(const std::vector<AtlasDescriptor>& atlases) {
    for (const AtlasDescriptor& atlas : atlases)
        atlasNames.erase(atlas.name);
}

bool AnimationsManager::hasTextureAtlases(const std::vector<AtlasDescriptor>& atlases) const {
    return std::ranges::all_of(atlases, [this](const AtlasDescriptor& atlas) { return atlasNames.contains(atlas.name); });
}

void AnimationsManager::playEaseBack(const Ref<Clip>& clip, int startFrame, int endFrame, double duration, double delay,
                                     std::function<void()> onComplete) {
    constexpr double kSwingTime = 0.3; // seconds
    const int swing = std::clamp((endFrame - startFrame) / 10, 3, 5); // frames
    const auto frame = make<Number>(startFrame);
    const auto goTo = [&](double goal) { return std::vector<Goal>{{property<&Number::value>, goal}}; };
    const TweenOptions shown{.onStep = [clip, shown = frame.get()] { clip->goToAndStop(static_cast<int>(shown->value), false); }};

    const auto timeline = Runtime::application().tweens().timeline({.delay = delay, .onComplete = std::move(onComplete)});
    timeline->to(*frame, kSwingTime, goTo(startFrame - swing), shown)
        .to(*frame, std::max(duration - 2 * kSwingTime, 0.0), goTo(endFrame + swing), shown)
        .to(*frame, kSwingTime, goTo(endFrame), shown);
}

void AnimationsManager::showShakeAnimation(const Ref<DisplayObject>& object) {
    constexpr double kWidth = 3, kStepTime = 0.15; // units, seconds
    Tweens& tweens = Runtime::application().tweens();
    tweens.killOf(*object);
    tweens.from(*object, kStepTime, {{prop::x, object->x() + kWidth}}, {.ease = Ease::linear, .repeat = 4, .backAndForth = true});
}

} // namespace olvara

#include "view/game/BoardPictures.h"

#include "controller/Context.h"
#include "core/managers/AssetsManager.h"
#include "core/utils/ClipUtils.h"
#include "core/utils/DisplayUtil.h"
#include "platform/display/Image.h"
#include "view/game/BoardClips.h"

namespace olvara {

namespace {

// Bundles name the board's own clips alike; the others are special pieces and their blasts.
Ref<Clip> clipNamed(const std::string& name) {
    const char* bundle = name.starts_with("Board_")     ? BoardClips::BOARD
                         : name.starts_with("Helpers_") ? BoardClips::HELPERS
                                                        : BoardClips::BOMBS;
    const Ref<Clip> clip = name.empty() || !ClipUtils::getBundle(bundle) ? nullptr : ClipUtils::createClipAnimation(name, bundle);
    if (clip && !name.starts_with("Helpers_")) // boosters strike with their zero point
        clip->centrePivot();
    return clip;
}

} // namespace

Ref<DisplayObject> BoardPictures::make(const std::string& clip, const std::string& sequence, const std::string& still) {
    const Ref<Clip> animation = clipNamed(clip);
    if (!animation)
        return BoardPictures::still(still);
    animation->setLoop(sequence.starts_with("idle"));
    animation->playSequence(sequence);
    return animation;
}

// Some pieces have only frames; the last one shows them at rest.
Ref<DisplayObject> BoardPictures::still(const std::string& name) {
    Ref<Texture> texture = Context::assetsManager().getTexture(name);
    if (!texture)
        if (const auto frames = Context::assetsManager().getTextures(name); !frames.empty())
            texture = frames.back();
    const auto image = olvara::make<Image>(texture);
    image->centrePivot();
    return image;
}

bool BoardPictures::play(const Ref<DisplayObject>& picture, const std::string& sequence, std::function<void()> onEnd) {
    const Ref<Clip> clip(dynamic_cast<Clip*>(picture.get()));
    if (!clip || sequence.empty() || !clip->hasSequence(sequence))
        return false;
    clip->setLoop(false);
    clip->unlistenAll("sequenceEnd");
    clip->listen("sequenceEnd", [clip = clip.get(), onEnd = std::move(onEnd)](Event&) {
        const Ref<Clip> held(clip);
        const auto call = onEnd; // this listener ends here
        clip->unlistenAll("sequenceEnd");
        call();
    });
    clip->playSequence(sequence);
    return true;
}

void BoardPictures::loop(const Ref<DisplayObject>& picture, const std::string& sequence) {
    if (const Ref<Clip> clip{dynamic_cast<Clip*>(picture.get())}) {
        clip->setLoop(true);
        clip->playSequence(sequence);
    }
}

void BoardPictures::playClip(Container& layer, const std::string& clip, const std::string& sequence, Point at, double scale) {
    const Ref<Clip> animation = clipNamed(clip);
    if (!animation)
        return;
    animation->setPosition(at);
    animation->setScale(scale);
    animation->setTouchable(false);
    layer.addChild(animation);
    if (!play(animation, sequence, [clip = animation.get()] { clip->removeFromParent(true); }))
        animation->removeFromParent(true);
}

Ref<DisplayObject> BoardPictures::playFrames(Container& layer, const std::string& prefix, double framesPerSecond, Point at,
                                             double scale) {
    const std::vector<Ref<Texture>> frames = Context::assetsManager().getTextures(prefix);
    if (frames.empty())
        return nullptr;
    const auto effect = olvara::make<FrameClip>(frames, framesPerSecond);
    effect->centrePivot();
    effect->setPosition(at);
    effect->setScale(scale);
    effect->setTouchable(false);
    layer.addChild(effect);
    DisplayUtil::playAndDispose(effect);
    return effect;
}

} // namespace olvara

#include "core/managers/LayoutManager.h"

#include "core/ui/ClipProxy.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"
#include "core/utils/MathUtil.h"
#include "platform/display/SliceImage.h"

namespace olvara {

namespace {

// Older looks name fonts that have become the game's one.
bool isFormerFont(std::string_view name) { return name == "Game-Bold" || name == "Display Black"; }

Value entryIn(Value found, std::string_view key) {
    while (!key.empty() && key.front() != '.' && !found.isNothing()) {
        const std::size_t dot = std::min(key.find('.'), key.size());
        found = Value(found[key.substr(0, dot)]); // a copy first: the old value holds the new one
        key.remove_prefix(std::min(dot + 1, key.size()));
    }
    return found;
}

// The entry that a source means; a key names the target.
Value entryFor(const Ref<DisplayObject>& target, const Value& source) {
    if (!source.isText())
        return source;
    const Value entry = LayoutManager::ask(source.textView());
    if (target && !entry.isNothing())
        target->name = source.toText();
    return entry;
}

void scaleBy(const Ref<DisplayObject>& target, const Value& entry) {
    // A clip that is still loading has no size to go by yet.
    if (const auto clip = as<ClipProxy>(target); clip && !clip->animation()) {
        clip->whenThere([clip = clip.get(), entry] { scaleBy(clip, entry); });
        return;
    }
    const bool keepsScale = as<SliceImage>(target).get() != nullptr;
    const Value &scaleX = entry["scaleX"], &width = entry["width"];
    if (!scaleX.isNothing() && target->width() != 0 && !keepsScale)
        target->setScaleX(scaleX.toReal());
    else if (!width.isNothing())
        target->setWidth(width.toReal());

    const Value &scaleY = entry["scaleY"], &height = entry["height"];
    if (!scaleY.isNothing() && target->height() != 0 && !keepsScale)
        target->setScaleY(scaleY.toReal());
    else if (!height.isNothing())
        target->setHeight(height.toReal());
}

} // namespace

Point LayoutManager::getDefaultLayoutSize(bool isLandscape) {
    return isLandscape ? DEFAULT_LAYOUT_SIZE : Point{DEFAULT_LAYOUT_SIZE.y, DEFAULT_LAYOUT_SIZE.x};
}

// Views may have other entries while the phone is held upright.
Value LayoutManager::ask(std::string_view key) {
    if (const Value& upright = LAYOUT_DATA["Upright"]; upright.isObject() && AlignUtil::STAGE_WIDTH < AlignUtil::STAGE_HEIGHT)
        if (Value entry = entryIn(upright, key); !entry.isNothing())
            return entry;
    return entryIn(LAYOUT_DATA, key);
}

Point LayoutManager::askPoint(std::string_view key) { return DisplayUtil::toPoint(ask(key)); }

Rectangle LayoutManager::askRectangle(std::string_view key) { return DisplayUtil::toRectangle(ask(key)); }

TextStyle LayoutManager::askStyle(std::string_view key, const Value& additions) {
    Value entry = ask(key);
    if (isFormerFont(entry["font"].textView()))
        entry.set("font", TextStyle::GAME_FONT);
    TextStyle style(entry, additions);
    style.layoutKey = key;
    return style;
}

void LayoutManager::apply(const Ref<DisplayObject>& target, const Value& source) {
    const Value entry = entryFor(target, source);
    if (!target || entry.isNothing())
        return;
    DisplayUtil::position(target, entry);
    scaleBy(target, entry);
    if (const Value& rotation = entry["rotation"]; !rotation.isNothing())
        target->setRotation(rotation.toReal());
    if (const Value& alpha = entry["alpha"]; !alpha.isNothing())
        target->setAlpha(alpha.toReal());
}

void LayoutManager::position(const Ref<DisplayObject>& target, const Value& source, Point offset) {
    DisplayUtil::position(target, entryFor(target, source), offset);
}

void LayoutManager::scale(const Ref<DisplayObject>& target, const Value& source) {
    const Value entry = source.isText() ? ask(source.textView()) : source;
    if (target && !entry.isNothing())
        scaleBy(target, entry);
}

void LayoutManager::roundParameters(const Ref<DisplayObject>& target) {
    if (!target)
        return;
    target->setWidth(MathUtil::roundHalfUp(target->width()));
    target->setHeight(MathUtil::roundHalfUp(target->height()));
    target->setPosition(MathUtil::roundHalfUp(target->x()), MathUtil::roundHalfUp(target->y()));
}

} // namespace olvara

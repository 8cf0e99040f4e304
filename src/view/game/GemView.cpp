#include "view/game/GemView.h"

#include "controller/Context.h"
#include "core/managers/LayoutManager.h"
#include "core/managers/SoundsManager.h"
#include "core/utils/DisplayUtil.h"
#include "model/LevelBoard.h"
#include "platform/display/TextField.h"
#include "platform/graphics/Filter.h"
#include "view/game/BoardPictures.h"
#include "view/game/PieceLooks.h"

#include <algorithm>
#include <numbers>
#include <string>

namespace olvara {

namespace {

using board::Kind;
using board::Motion;

constexpr double kCell = LevelBoard::kCellSize;
constexpr double kSquash = 0.1, kBackHome = 0.1, kBounce = 0.2376; // seconds
constexpr double kHop = 5;
constexpr double kGlowTime = 0.2, kGlow = 0.2, kSelected = 0.3;
constexpr double kEntrance = 0.12, kFade = 0.3;
constexpr double kBreakRate = 30, kPuffRate = 24; // frames a second
constexpr int kMostShots = 3, kFullBucket = 4;
constexpr double kIconSize = 30;

// Larger pieces are shown in the middle of all their cells.
Point middleOf(Kind kind) {
    Point middle;
    const std::vector<board::Cell> others = board::cellsBeside(kind);
    for (const board::Cell cell : others)
        middle = middle + Point{static_cast<double>(cell.column), static_cast<double>(cell.row)};
    return middle * (kCell / static_cast<double>(others.size() + 1));
}

// What a piece does while nothing happens to it.
std::string restOf(const board::Look& look) {
    if (look.kind == Kind::spitter)
        return "shoot" + std::to_string(std::clamp(look.count + 1, 1, kMostShots));
    if (look.kind == Kind::wbucket)
        return "idle" + std::to_string(std::clamp(look.count + 1, 1, kFullBucket));
    return fillIn(lookOf(look.kind).rest, look);
}

bool hasNumber(const board::Look& look) { return look.kind == Kind::movesBomb || look.kind == Kind::raspberry; }

} // namespace

GemView::GemView(Tweens& motion, const board::Look& look) : motion(motion), shown(look) {
    setTouchable(false);
    addChild(body);
    rebuild();
}

Point GemView::placeOf(board::Place place) { return Point{place.column + 0.5, place.row + 0.5} * kCell; }

// Pictures

void GemView::rebuild() {
    body->removeChildren(0, -1, true);
    picture = overlay = nullptr;
    addPicture();
    addOverlay();
    addNumber();
    if (wants)
        body->addChild(wants);
}

void GemView::addPicture() {
    const PieceLook& kind = lookOf(shown.kind);
    if (shown.ladybug && shown.kind == Kind::gem)
        picture = BoardPictures::make(fillIn("Board_gem#Alt", shown), "idle", fillIn("gems/gem#Alt", shown));
    else
        picture = BoardPictures::make(fillIn(kind.clip, shown), restOf(shown), fillIn(kind.still, shown));
    picture->setPosition(middleOf(shown.kind));
    if (shown.kind == Kind::spitter) // its mouth points down in the picture, and up in the first stage
        picture->setRotation(std::numbers::pi * (1 + (shown.stage - 1) / 4.0));
    body->addChild(picture);
}

void GemView::addOverlay() {
    if (shown.overlay == board::Overlay::none)
        return;
    const OverlayLook& look = lookOf(shown.overlay);
    overlay = BoardPictures::make(std::string(look.clip), "idle", std::string(look.still));
    body->addChild(overlay);
}

void GemView::addNumber() {
    if (!hasNumber(shown))
        return;
    const std::string key = "GameScreen.txtMovesBomb" + std::to_string(board::isStandardColor(shown.colour) ? shown.colour : 1);
    const Ref<TextField> number = DisplayUtil::createTextFieldFromStyle(LayoutManager::askStyle(key), std::to_string(shown.count));
    number->centrePivot();
    number->setPosition(LayoutManager::askPoint(key + ".offsets"));
    body->addChild(number);
}

void GemView::showWanted(const std::vector<board::Wanted>& wanted) {
    wants = make<Container>();
    const double first = -kIconSize * (static_cast<double>(wanted.size()) - 1) / 2;
    for (std::size_t i = 0; i < wanted.size(); ++i) {
        const std::string colour = std::to_string(wanted[i].colour);
        const Ref<DisplayObject> icon = BoardPictures::still(wanted[i].left > 0 ? "gems/cbi" + colour : "gems/cbchecker");
        icon->setPosition(first + kIconSize * static_cast<double>(i), 0);
        wants->addChild(icon);
        if (wanted[i].left > 1) {
            const auto left = DisplayUtil::createTextFieldFromStyle(LayoutManager::askStyle("GameScreen.txtMovesBomb" + colour),
                                                                    std::to_string(wanted[i].left));
            left->centrePivot();
            left->setScale(0.7);
            left->setPosition(icon->x(), kIconSize * 0.8);
            wants->addChild(left);
        }
    }
    wants->setPosition(middleOf(shown.kind));
    body->addChild(wants);
}

// Changes

void GemView::change(const board::Look& look) {
    const board::Look former = std::exchange(shown, look);
    if (isLeaving || former == look)
        return;
    if (former.overlay != look.overlay) {
        removeOverlay(former.overlay);
        addOverlay();
    }
    if (former.kind == look.kind && former.stage > look.stage) {
        Context::soundsManager().playSound(std::string(lookOf(look.kind).sound));
        const std::string hit = fillIn(lookOf(former.kind).hit, former);
        if (BoardPictures::play(picture, hit, [this] { rebuild(); }))
            return;
    }
    board::Look withFormerOverlay = former;
    withFormerOverlay.overlay = look.overlay;
    if (withFormerOverlay != look)
        rebuild();
}

void GemView::removeOverlay(board::Overlay former) {
    if (!overlay)
        return;
    Context::soundsManager().playSound(std::string(lookOf(former).sound));
    const Ref<DisplayObject> old = std::exchange(overlay, nullptr);
    if (!BoardPictures::play(old, "remove", [old = old.get()] { old->removeFromParent(true); }))
        old->removeFromParent(true);
}

void GemView::playHit() { BoardPictures::play(picture, fillIn(lookOf(shown.kind).hit, shown), [this] { rebuild(); }); }

// Motion

void GemView::travel(const board::Moved& move) {
    const Point from = placeOf(move.from), to = placeOf(move.to);
    const double length = seconds(move.length), delay = seconds(move.after);
    if (delay == 0)
        setPosition(from);
    const bool eases = move.motion == Motion::shuffle || move.motion == Motion::fly || move.motion == Motion::spin;
    motion.to(*this, length, {{prop::x, to.x}, {prop::y, to.y}},
              {.delay = delay, .ease = eases ? Ease::quadInOut : Ease::linear, .onStart = [this, from] { setPosition(from); }});

    if (move.motion == Motion::enter || move.motion == Motion::teleport) {
        setAlpha(0);
        motion.to(*this, move.motion == Motion::enter ? kEntrance : kFade, {{prop::alpha, 1}}, {.ease = Ease::linear});
    }
    if ((move.motion == Motion::fall || move.motion == Motion::enter) && !std::exchange(isFalling, true))
        motion.to(*body, kSquash, {{prop::scaleX, 0.83}, {prop::scaleY, 1.1}});
}

// It is pressed flat, hops and stands still.
void GemView::land() {
    if (!std::exchange(isFalling, false) || isLeaving)
        return;
    const auto next = [this](double delay, double scaleX, double scaleY, double y) {
        motion.to(*body, kSquash, {{prop::scaleX, scaleX}, {prop::scaleY, scaleY}, {prop::y, y}}, {.delay = delay});
    };
    next(0, 1.2, 0.85, 0);
    next(kSquash, 0.9, 1.1, -kHop);
    next(2 * kSquash, 1, 1, 0);
}

void GemView::bounceOff(Point other, bool atRope) {
    const Point home = position();
    if (!atRope) {
        motion.to(*this, kBounce, {{prop::x, other.x}, {prop::y, other.y}}, {.repeat = 1, .backAndForth = true});
        return;
    }
    const Point way = other - home;
    const auto go = [this, home, way](double part, double time, double delay, Ease ease) {
        motion.to(*this, time, {{prop::x, home.x + way.x * part}, {prop::y, home.y + way.y * part}}, {.delay = delay, .ease = ease});
    };
    go(0.25, 0.1, 0, Ease::quadOut);
    go(-0.15, 0.2, 0.1, Ease::backOut);
    go(0, kBackHome, 0.3, Ease::quadOut);
}

// Going

void GemView::leave(board::Exit exit, board::Steps length) {
    isLeaving = true;
    glow(false);
    if (exit == board::Exit::silent || exit == board::Exit::toTask || length == 0) {
        removeFromParent(true);
        return;
    }
    if (exit == board::Exit::breaks) {
        const PieceLook& kind = lookOf(shown.kind);
        Context::soundsManager().playSound(std::string(kind.sound));
        if (BoardPictures::play(picture, fillIn(kind.hit, shown), [this] { removeFromParent(true); }))
            return;
    }
    breakUp(seconds(length));
}

void GemView::breakUp(double seconds) {
    const bool isPlain = (shown.kind == Kind::gem || shown.kind == Kind::movesBomb) && board::isStandardColor(shown.colour);
    const std::string frames = isPlain ? "effects/gem" + std::to_string(shown.colour) + "Break" : "effects/removeEffect";
    const Ref<DisplayObject> splinters = BoardPictures::playFrames(*this, frames, isPlain ? kBreakRate : kPuffRate);
    if (splinters)
        addChildAt(splinters, 0);
    motion.to(*body, seconds * 0.7, {{prop::scale, 0}},
              {.ease = Ease::backIn, .onComplete = [body = body.get()] { body->setVisible(false); }});
    motion.to(*this, std::max(seconds, 0.35), {}, {.onComplete = [this] { removeFromParent(true); }});
}

// Light

void GemView::brighten(double amount) {
    if (amount == 0) {
        body->setFilter(nullptr);
        return;
    }
    const auto filter = make<ColourFilter>();
    filter->adjustBrightness(amount);
    body->setFilter(filter);
}

void GemView::select(bool isSelected) { brighten(isSelected ? kSelected : 0); }

void GemView::glow(bool glows) {
    brighten(glows ? kGlow : 0);
    if (glows)
        motion.to(*body, kGlowTime, {{prop::scale, 1.08}}, {.repeat = -1, .backAndForth = true, .owner = this});
    else if (motion.isTweened(*body))
        motion.to(*body, kSquash, {{prop::scale, 1}});
}

} // namespace olvara

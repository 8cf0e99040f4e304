#include "view/game/GemView.h"

#include "board/Lengths.h"
#include "controller/Context.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/SoundsManager.h"
#include "core/ui/ClipProxy.h"
#include "model/LevelBoard.h"
#include "platform/display/Image.h"
#include "platform/graphics/Filter.h"
#include "view/game/BoardPictures.h"
#include "view/game/PieceLooks.h"
#include "view/game/PieceParts.h"
#include "view/game/Remains.h"

#include <algorithm>
#include <numbers>
#include <string>

namespace olvara {

namespace {

using board::Kind;
using board::Motion;

constexpr double kCell = LevelBoard::kCellSize;
constexpr double kSquash = 0.1, kBackHome = 0.1, kBounce = 0.2376; // seconds
constexpr double kGoesOn = 0.05; // seconds in which a falling piece is told to fall further
constexpr double kHop = 5;
constexpr double kGlowTime = 0.2, kGlow = 0.2, kSelected = 0.3;
constexpr double kHighlightTime = 0.3, kStartsAs = 0.6, kHaloGrows = 1.4;
constexpr double kEntrance = 0.12, kFade = 0.3, kSwirl = 0.25;
constexpr double kBurstRate = 24, kNetRate = 18, kCocoonRate = 14, kDigRate = 12; // frames a second
constexpr int kLastTicks = 4; // a mine with fewer moves throbs
constexpr double kThrob = 0.5, kThrobScale = 1.15;
constexpr double kSwelling = 0.2, kLean = 0.0873, kFireBurns = 0.8; // of a mine that goes off
constexpr Point kFireCorner{-109, -109};
constexpr int kMostShots = 3, kFullBucket = 4, kWhiteDust = 5, kWholeCocoon = 3;
constexpr double kLeastShine = 16, kMostShine = 24;
constexpr double kPreyWaits = 0.5, kPreyShrinks = 0.7;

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

Ease easeOf(Motion motion) {
    return motion == Motion::shuffle ? Ease::quadInOut
           : motion == Motion::fly   ? Ease::cubicInOut
           : motion == Motion::spin  ? Ease::quadOut
                                     : Ease::linear;
}

void playSound(std::string_view sound) { Context::soundsManager().playSound(std::string(sound)); }

std::string stillOf(const board::Look& look) {
    if (look.kind == Kind::pig && look.stage == PieceParts::kDizzy)
        return "gems/molestunned";
    return fillIn(lookOf(look.kind).still, look);
}

} // namespace

GemView::GemView(Tweens& motion, const board::Look& look) : motion(motion), shown(look) {
    setTouchable(false);
    addChild(body);
    rebuild();
}

Point GemView::middle() const { return position() + middleOf(shown.kind); }

Point GemView::placeFor(board::Colour colour) const {
    const Ref<DisplayObject> held = clothes ? clothes->childNamed(PieceParts::nameOfHeld(colour)) : nullptr;
    return held ? held->boundsIn(parent()).centre() : middle();
}

Point GemView::placeOf(board::Place place) { return Point{place.column + 0.5, place.row + 0.5} * kCell; }

// Pictures

void GemView::rebuild() {
    if (clothes)
        clothes->removeFromParent();
    body->removeChildren(0, -1, true);
    picture = overlay = nullptr;
    addPicture();
    PieceParts::addTo(*body, shown);
    if (clothes)
        putOn();
    addOverlay();
}

void GemView::addPicture() {
    const PieceLook& kind = lookOf(shown.kind);
    if (shown.ladybug && shown.kind == Kind::gem)
        picture = BoardPictures::make(fillIn("Board_gem#Alt", shown), "idle", fillIn("gems/gem#Alt", shown));
    else
        picture = BoardPictures::make(fillIn(kind.clip, shown), restOf(shown), stillOf(shown));
    if (const std::string rest = restOf(shown); kind.mostPause > 0 && rest.starts_with("idle"))
        BoardPictures::idle(motion, picture, rest, kind.leastPause, kind.mostPause);
    if (const std::string_view shine = sequenceOf(shown.kind, Moment::shines); !shine.empty())
        BoardPictures::interrupt(motion, picture, restOf(shown), std::string(shine), kLeastShine, kMostShine);
    picture->setPosition(middleOf(shown.kind));
    if (shown.kind == Kind::spitter) // its mouth points down in the picture, and up in the first stage
        picture->setRotation(std::numbers::pi * (1 + (shown.stage - 1) / 4.0));
    body->addChild(picture);
}

void GemView::addOverlay() {
    if (shown.overlay == board::Overlay::none)
        return;
    if (shown.overlay == board::Overlay::snowball) {
        addCocoon();
        return;
    }
    const OverlayLook& look = lookOf(shown.overlay);
    if (look.clip.empty()) {
        overlay = BoardPictures::holdFrames(*body, std::string(look.still), kNetRate);
        return;
    }
    overlay = BoardPictures::make(std::string(look.clip), "idle", std::string(look.still));
    BoardPictures::idle(motion, overlay, "idle", lookOf(Kind::gem).leastPause, lookOf(Kind::gem).mostPause);
    body->addChild(overlay);
}

// Its silk opens life by life.
void GemView::addCocoon() {
    const bool isWhole = shown.count >= kWholeCocoon;
    const std::string opened = "gems/cocoon" + std::to_string(shown.count + 1) + std::to_string(shown.count);
    overlay = BoardPictures::holdFrames(*body, isWhole ? "gems/cocoonbuilt" : opened, isWhole ? kCocoonRate : kNetRate);
}

void GemView::wear(const Ref<Container>& newClothes) {
    if (clothes)
        clothes->removeFromParent(true);
    clothes = newClothes;
    putOn();
}

void GemView::putOn() {
    picture->setVisible(shown.kind == Kind::boss); // a basket is all made of parts
    body->addChild(clothes);
}

// Changes

void GemView::change(const board::Look& look) {
    const board::Look former = std::exchange(shown, look);
    if (isLeaving || former == look)
        return;
    if (former.overlay != look.overlay) {
        removeOverlay(former.overlay);
        addOverlay();
        BoardPictures::play(overlay, "create", [over = overlay.get()] { BoardPictures::hold(Ref<DisplayObject>(over), "idle"); });
        playSound(lookOf(look.overlay).comingSound);
    } else if (look.overlay == board::Overlay::snowball && look.count < former.count) {
        playSound(lookOf(look.overlay).goingSound);
    }
    if (changeInPlace(former))
        return;
    board::Look withFormerOverlay = former;
    withFormerOverlay.overlay = look.overlay;
    if (withFormerOverlay != look)
        rebuild();
}

// Where the clip shows how one look becomes the next. False: it just looks different.
bool GemView::changeInPlace(const board::Look& former) {
    if (former.kind != shown.kind)
        return becomeAnother(former.kind);
    if (former.stage != shown.stage)
        return wearOrRecover(former);
    if (shown.kind == Kind::wbucket && shown.count > former.count)
        return play("grow" + std::to_string(shown.count));
    if (shown.count < former.count && (shown.kind == Kind::cbasket || shown.kind == Kind::cbasketsmall))
        sound(Moment::wears);
    if (shown.kind == Kind::movesBomb && shown.count < former.count) {
        tick();
        return true;
    }
    return shown.kind == Kind::voodoo && shown.count < former.count && loseLife();
}

// An eel and its hole are one clip.
bool GemView::becomeAnother(Kind former) {
    if (lookOf(former).clip == lookOf(shown.kind).clip) {
        sound(Moment::recovers);
        return BoardPictures::play(picture, std::string(sequenceOf(shown.kind, Moment::recovers)), [] {});
    }
    rebuild();
    appear();
    return true;
}

// What has no clip for it gives a start.
bool GemView::wearOrRecover(const board::Look& former) {
    const bool isHit = shown.kind == Kind::pig ? shown.stage == PieceParts::kDizzy : shown.stage < former.stage;
    const Moment moment = isHit ? Moment::wears : Moment::recovers;
    sound(moment);
    if (play(fillIn(sequenceOf(shown.kind, moment), isHit ? former : shown)))
        return true;
    motion.to(*body, kSquash, {{prop::scaleX, 1.15}, {prop::scaleY, 0.85}}, {.repeat = 1, .backAndForth = true});
    return false;
}

// A mine's last moves make it throb.
void GemView::tick() {
    sound(Moment::wears);
    rebuild();
    if (shown.count < kLastTicks)
        motion.to(*picture, kThrob, {{prop::scale, kThrobScale}}, {.repeat = 1, .backAndForth = true});
}

bool GemView::loseLife() {
    sound(Moment::wears);
    if (shown.count == 0)
        sound(Moment::loses);
    PieceParts::loseHeart(*body, shown.count);
    return play("hit");
}

void GemView::sound(Moment moment) {
    for (const MomentSound& one : soundsOf(shown.kind, moment))
        if (one.after == 0)
            playSound(one.sound);
        else
            motion.delayedCall(one.after, [sound = one.sound] { playSound(sound); });
}

bool GemView::play(const std::string& sequence) {
    return BoardPictures::play(picture, sequence, [this] {
        if (!isLeaving)
            rebuild();
    });
}

void GemView::appear() {
    sound(Moment::appears);
    play(std::string(sequenceOf(shown.kind, Moment::appears)));
}

void GemView::fadeIn() {
    setAlpha(0);
    motion.to(*this, kFade, {{prop::alpha, 1}}, {.ease = Ease::linear});
}

void GemView::act() {
    sound(Moment::acts);
    play(std::string(sequenceOf(shown.kind, Moment::acts)));
}

void GemView::breakOpen() {
    sound(Moment::wears);
    if (BoardPictures::play(picture, std::string(sequenceOf(shown.kind, Moment::wears)), [] {}))
        return;
    body->setVisible(false);
    BoardPictures::playFrames(*this, "gems/raspberryBreak", kBurstRate);
}

void GemView::takeHit() { sound(Moment::wears); }

// The sand heaps up, the crab takes what stands there, and munches.
void GemView::eat(const board::Look& prey) {
    playSound("mole_eats");
    picture->setVisible(false);
    BoardPictures::playFrames(*body, "gems/moleappear", kDigRate);
    const Ref<DisplayObject> eaten = BoardPictures::still(fillIn(lookOf(prey.kind).still, prey));
    body->addChild(eaten);
    motion.delayedCall(kPreyWaits, this, [this] {
        if (const Ref<FrameClip> crab = BoardPictures::holdFrames(*body, "gems/moleeating", kDigRate))
            body->addChildAt(crab, 0);
    });
    motion.to(*eaten, kPreyShrinks, {{prop::scale, 0.5}},
              {.delay = kPreyWaits, .onComplete = [eaten = eaten.get()] { eaten->removeFromParent(true); }});
}

void GemView::removeOverlay(board::Overlay former) {
    if (!overlay)
        return;
    playSound(lookOf(former).goingSound);
    const Ref<DisplayObject> old = std::exchange(overlay, nullptr);
    if (former == board::Overlay::spit)
        BoardPictures::playFrames(*body, "effects/netBreaking", kNetRate);
    if (former == board::Overlay::snowball)
        BoardPictures::playFrames(*body, "gems/cocoon10", kNetRate);
    if (!BoardPictures::play(old, "remove", [old = old.get()] { old->removeFromParent(true); }))
        old->removeFromParent(true);
}

// Motion

void GemView::travel(const board::Moved& move) {
    const Point from = placeOf(move.from), to = placeOf(move.to);
    const double length = seconds(move.length), delay = seconds(move.after);
    if (move.motion == Motion::teleport)
        swirlAway();
    if (delay == 0)
        setPosition(from);
    motion.to(*this, length, {{prop::x, to.x}, {prop::y, to.y}},
              {.delay = delay, .ease = easeOf(move.motion), .onStart = [this, from] { setPosition(from); }});

    if (move.motion == Motion::enter || move.motion == Motion::teleport) {
        setAlpha(0);
        const bool isNew = move.motion == Motion::enter; // it is seen from the rim on
        motion.to(*this, isNew ? kEntrance : kFade, {{prop::alpha, 1}}, {.delay = isNew ? length / 2 : 0, .ease = Ease::linear});
    }
    if (move.motion == Motion::fly || move.motion == Motion::step || move.motion == Motion::ride) {
        comeToFront();
        motion.delayedCall(delay, this, [this, isToTheLeft = to.x < from.x] {
            if (shown.kind == Kind::bull)
                picture->setScaleX(isToTheLeft ? -1 : 1);
            BoardPictures::loop(picture, std::string(sequenceOf(shown.kind, Moment::moves)));
            sound(Moment::moves);
        });
    }
    if (move.motion == Motion::step)
        motion.delayedCall(delay + length, this, [this] {
            if (!isLeaving)
                rebuild();
        });
    if (move.motion != Motion::fall && move.motion != Motion::enter)
        return;
    if (!std::exchange(isFalling, true))
        motion.to(*body, kSquash, {{prop::scaleX, 0.83}, {prop::scaleY, 1.1}});
    // One that has just come in and goes no further lands as well.
    motion.delayedCall(delay + length + kGoesOn, this, [this] {
        if (!isBusy())
            land();
    });
}

void GemView::swirlAway() {
    if (!parent())
        return;
    const Ref<DisplayObject> image = BoardPictures::still(stillOf(shown));
    image->setPosition(position());
    parent()->addChild(image);
    motion.to(*image, kSwirl, {{prop::scale, 0}, {prop::rotation, std::numbers::pi}},
              {.ease = Ease::quadIn, .onComplete = [image = image.get()] { image->removeFromParent(true); }});
}

void GemView::comeToFront() {
    if (Container* const layer = parent())
        layer->addChild(Ref<DisplayObject>(this));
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
    if (exit != board::Exit::silent)
        sound(Moment::goes);
    if (exit == board::Exit::toTask && isPlainPiece(shown))
        Remains::puffDust(*this, shown.colour);
    if (exit == board::Exit::shrinks && shown.kind == Kind::pig) {
        digIn();
        return;
    }
    if (exit == board::Exit::explodes) {
        explode(seconds(length - board::kTurnBomb));
        return;
    }
    if (exit == board::Exit::silent || exit == board::Exit::toTask || length == 0) {
        removeFromParent(true);
        return;
    }
    const std::string sequence = fillIn(sequenceOf(shown.kind, Moment::goes), shown);
    if (exit != board::Exit::breaks || !BoardPictures::play(picture, sequence, [this] { removeFromParent(true); }))
        breakUp();
}

void GemView::digIn() {
    playSound("mole_hide");
    body->setVisible(false);
    if (const Ref<FrameClip> sand = BoardPictures::playFrames(*this, "gems/moleappear", kDigRate)) {
        sand->setBackwards(true);
        sand->setFrame(sand->frameCount() - 1);
    }
    motion.delayedCall(seconds(board::kPigDigs), this, [this] { removeFromParent(true); });
}

// A mine swells to one side and to the other, and is gone in its own fire.
void GemView::explode(double delay) {
    comeToFront();
    rebuild();
    for (int i = 0; i < body->childCount(); ++i)
        body->childAt(i)->setVisible(body->childAt(i) == picture); // no number
    const auto fire = make<ClipProxy>("TurnBombExplosion");
    fire->setPosition(kFireCorner);
    addChild(fire);
    fire->gotoAndPlay("explode");

    const auto swell = [this, delay](int part, double scale, double rotation) {
        motion.to(*picture, kSwelling, {{prop::scale, scale}, {prop::rotation, rotation}}, {.delay = delay + part * kSwelling});
    };
    swell(0, 1.2, kLean);
    swell(1, 1.4, -kLean);
    swell(2, 0, 0);
    motion.delayedCall(delay + kFireBurns, this, [this] { removeFromParent(true); });
}

// The splinters of a plain piece begin with the whole piece; any other shrinks in the midst of them.
void GemView::breakUp() {
    const double length = Remains::scatter(*this, shown);
    if (isPlainPiece(shown)) {
        body->setVisible(length == 0);
        Remains::puffDust(*this, std::min(shown.colour, kWhiteDust));
    }
    motion.to(*body, length > 0 ? length : kFade, {{prop::scale, 0}},
              {.ease = Ease::backIn, .onComplete = [this] { removeFromParent(true); }});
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

Ref<DisplayObject> GemView::addHalo() {
    const auto light = make<Image>(Context::assetsManager().getTexture("effects/glow"));
    light->centrePivot();
    light->setBlend(Blend::add);
    light->setAlpha(0);
    addChildAt(light, 0);
    return light;
}

void GemView::glow(bool glows) {
    if (glows == (halo != nullptr))
        return;
    brighten(glows ? kGlow : 0);
    if (glows) {
        halo = addHalo();
        motion.to(*halo, kGlowTime, {{prop::alpha, 1}, {prop::scale, kHaloGrows}}, {.repeat = -1, .backAndForth = true, .owner = this});
        motion.to(*body, kGlowTime, {{prop::scale, 1.08}}, {.repeat = -1, .backAndForth = true, .owner = this});
        return;
    }
    std::exchange(halo, nullptr)->removeFromParent(true);
    motion.to(*body, kSquash, {{prop::scale, 1}});
}

void GemView::highlight() {
    const Ref<DisplayObject> light = addHalo();
    motion.to(*light, kHighlightTime, {{prop::alpha, 1}, {prop::scale, kHaloGrows}},
              {.repeat = 1, .backAndForth = true, .onComplete = [light = light.get()] { light->removeFromParent(true); }});
    body->setScale(kStartsAs);
    motion.to(*body, kHighlightTime, {{prop::scale, 1}}, {.ease = Ease::backOut});
}

} // namespace olvara

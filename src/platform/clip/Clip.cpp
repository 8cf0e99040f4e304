#include "platform/clip/Clip.h"

#include "platform/base/Log.h"
#include "platform/display/Corners.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace olvara {

namespace {

const ClipTimeline kNothing{}; // in place of a missing one

const ClipTimeline& find(const Ref<ClipBundle>& bundle, std::string_view name, std::string_view linkage) {
    const ClipTimeline* const found = bundle ? bundle->find(name, linkage) : nullptr;
    if (bundle && !found)
        logLine("Animation file " + bundle->name + " has no clip " + std::string(name));
    return found ? *found : kNothing;
}

Matrix matrixOf(const ClipPose& pose, Point pivot) {
    const double cosine = std::cos(pose.rotation), sine = std::sin(pose.rotation);
    const Matrix turned{pose.scaleX * cosine, pose.scaleX * sine, -pose.scaleY * sine, pose.scaleY * cosine, pose.x, pose.y};
    return turned.after({1, 0, 0, 1, -pivot.x, -pivot.y});
}

void putInPlace(DisplayObject& object, const ClipPose& pose) {
    object.setPosition(pose.x, pose.y);
    object.setScaleX(pose.scaleX);
    object.setScaleY(pose.scaleY);
    object.setRotation(pose.rotation);
    object.setAlpha(pose.alpha);
}

} // namespace

const FieldTable& ClipEvent::fields() const {
    static const FieldTable table = Event::fields().with({field("sequence", &ClipEvent::sequence)});
    return table;
}

Clip::Clip(Ref<ClipBundle> bundle, std::string_view name, std::string_view linkage, const Fonts& fonts, double framesPerSecond)
    : Clip(bundle, find(bundle, name, linkage), fonts, framesPerSecond) {}

Clip::Clip(const Ref<ClipBundle>& bundle, const ClipTimeline& timeline, const Fonts& fonts, double framesPerSecond)
    : bundle(bundle), timeline(timeline), whole{"", 1, timeline.frames}, rate(framesPerSecond), current(whole) {
    for (const ClipLayer& layer : timeline.layers)
        parts.push_back(makePart(layer, fonts));
    show();
    listen(FrameEvent::kType, this, &Clip::onFrame);
}

Clip::Part Clip::makePart(const ClipLayer& layer, const Fonts& fonts) {
    Part part{.layer = &layer, .matrix = matrixOf({}, layer.pivot)};
    if (!layer.clip.empty()) {
        const auto nested = Ref<Clip>::adopt(new Clip(bundle, *bundle->find(layer.clip, ClipTimeline::kNested), fonts, rate));
        nested->isNested = true;
        part.object = nested;
    } else if (layer.text) {
        part.object = make<TextField>(fonts, layer.textWidth, layer.textHeight, layer.words, *layer.text);
        part.object->setPivot(layer.pivot.x, layer.pivot.y);
    }
    if (part.object) {
        part.object->name = layer.name;
        addChild(part.object);
    }
    return part;
}

bool Clip::hasSequence(std::string_view sequence) const { return timeline.find(sequence) != nullptr; }
Ref<Clip> Clip::nestedClip(std::string_view name) const { return as<Clip>(childNamed(name)); }
Ref<TextField> Clip::nestedText(std::string_view name) const { return as<TextField>(childNamed(name)); }

bool Clip::playSequence(std::string_view sequence, bool nested) {
    const bool isWhole = sequence.empty() && !isMissing();
    const ClipLabel* const label = isWhole ? &whole : timeline.find(sequence);
    if (!label) {
        logMissing(sequence);
        endToTell = sequence;
        return false;
    }
    goTo(*label, label->first, true, nested);
    return true;
}

void Clip::goToAndStop(int frame, bool nested) { goTo(whole, frame, false, nested); }

void Clip::goToAndStop(std::string_view label, bool nested) {
    if (const ClipLabel* const found = timeline.find(label))
        goTo(*found, found->first, false, nested);
    else
        logMissing(label);
}

void Clip::play(bool nested) {
    const bool hasEnded = !runs && endIsTold;
    if (hasEnded) {
        goTo(current, current.first, true, nested);
        return;
    }
    command(true, nested);
    if (isMissing())
        endToTell = current.name;
}

void Clip::stop(bool nested) { command(false, nested); }

void Clip::setLoop(bool loop) {
    loops = loop;
    isCommanded = true;
}

bool Clip::isMissing() const { return &timeline == &kNothing; }

// Once for each: a loop may ask again and again.
void Clip::logMissing(std::string_view sequence) {
    if (!isMissing() && lastMissing != sequence)
        logLine("Clip " + timeline.name + " has no sequence " + std::string(sequence));
    lastMissing = sequence;
}

void Clip::goTo(const ClipLabel& sequence, int frame, bool run, bool nested) {
    current = sequence;
    head = std::clamp(frame, 1, timeline.frames);
    endIsTold = false;
    command(run, nested);
    show();
}

void Clip::command(bool run, bool nested) {
    ++requests;
    isCommanded = true;
    endToTell.reset();
    runs = run;
    if (nested)
        commandNested(run);
}

void Clip::commandNested(bool run) {
    for (const Part& part : parts) {
        auto* const clip = dynamic_cast<Clip*>(part.object.get());
        if (!clip || clip->isCommanded)
            continue;
        clip->runs = run;
        clip->commandNested(run);
    }
}

void Clip::onFrame(FrameEvent& event) {
    if (endToTell && !tellEnd(*std::exchange(endToTell, std::nullopt)))
        return;
    const bool isHidden = isNested && !visible();
    if (runs && !isHidden && !isMissing())
        advance(event.seconds * rate);
}

void Clip::advance(double frames) {
    head += frames;
    if (head >= current.last && !std::exchange(endIsTold, true)) {
        runs = loops;
        show();
        if (!tellEnd(current.name))
            return;
    }
    if (runs && head >= current.last + 1) {
        head = current.first + std::fmod(head - current.first, current.last + 1 - current.first);
        endIsTold = false;
    }
    show();
}

bool Clip::tellEnd(const std::string& sequence) {
    const int before = requests;
    const auto event = make<ClipEvent>("sequenceEnd", sequence);
    dispatch(*event);
    return requests == before && !disposed();
}

int Clip::frame() const { return static_cast<int>(std::min<double>(head, current.last)); }

void Clip::show() {
    const int now = frame();
    const double moment = std::min<double>(head, current.last); // the last frame doesn't move towards the next sequence
    for (Part& part : parts) {
        const bool isThere = part.layer->isThereAt(now);
        if (part.object && isThere != part.isThere)
            part.object->setVisible(isThere);
        part.isThere = isThere;
        if (!isThere)
            continue;
        const ClipPose pose = part.layer->poseAt(moment);
        if (pose == part.pose) // so that what the program does to a thing that stands still lasts
            continue;
        part.pose = pose;
        if (part.object)
            putInPlace(*part.object, pose);
        else
            part.matrix = matrixOf(pose, part.layer->pivot);
    }
}

DisplayObject* Clip::hitTest(Point point) {
    if (DisplayObject* const hit = Container::hitTest(point))
        return hit;
    const bool isOnPicture = std::ranges::any_of(parts, [&](const Part& part) {
        if (part.object || !part.isThere)
            return false;
        const Texture& texture = *part.layer->texture;
        return Rectangle{0, 0, texture.width, texture.height}.contains(part.matrix.inverse().apply(point));
    });
    return isOnPicture ? this : nullptr;
}

void Clip::draw(Canvas& canvas, const DrawState& state) {
    for (const Part& part : parts) {
        if (part.object && part.object->parent() == this) {
            part.object->drawIn(canvas, state);
        } else if (!part.object && part.isThere && part.pose.alpha > 0) {
            const Texture& texture = *part.layer->texture;
            drawTexture(canvas, state.toPixels.after(part.matrix), texture, {0, 0, texture.width, texture.height},
                        vertexColour(0xFFFFFF, part.pose.alpha * state.alpha));
        }
    }
    drawAdded(canvas, state);
}

// What the program has put on top.
void Clip::drawAdded(Canvas& canvas, const DrawState& state) {
    for (int i = 0; i < childCount(); ++i) {
        const auto child = childAt(i);
        if (std::ranges::none_of(parts, [&](const Part& part) { return part.object == child; }))
            child->drawIn(canvas, state);
    }
}

} // namespace olvara

#include "tests/soak/Hand.h"

#include "core/Runtime.h"
#include "model/TutorialsModel.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <set>

namespace olvara::soak {

namespace {

constexpr double kSwipe = 0.1, kHold = 1.2; // seconds

std::string text(Point place) { return std::to_string(std::lround(place.x)) + " " + std::to_string(std::lround(place.y)); }
std::string text(double number) {
    char letters[20];
    std::snprintf(letters, sizeof letters, "%.1f", number);
    return letters;
}
std::string swipe(Point from, Point to, double seconds = kSwipe) { return "drag " + text(from) + " " + text(to) + " " + text(seconds); }

void addNames(const Value& tree, const std::string& part, std::set<std::string>& names) {
    if (const std::string name = tree["name"].toText(); name.find(part) != std::string::npos)
        names.insert(name);
    for (const Value& child : tree["children"].items())
        addNames(child, part, names);
}

const Stage& stage() { return Runtime::application().layers().back()->stage(); }

} // namespace

Value Hand::ask(const std::string& command) {
    const Value answer = game.ask(command);
    if (const std::string& errors = Runtime::application().nativeStage().shownLog(); !errors.empty())
        throw std::runtime_error("nobody caught " + errors);
    return answer;
}

void Hand::note(const std::string& what) {
    steps << text(Runtime::application().clock().milliseconds() / 1000) << " " << what << std::endl; // it may be the last one
}

bool Hand::play(const std::string& command) {
    note(command);
    return ask(command)["ok"].toFlag();
}

void Hand::pass(double seconds) { ask("wait " + text(seconds)); }

void Hand::rest() { pass(chance.oneIn(5) ? 0.02 : 0.1 * (1 + chance.below(12))); }

std::vector<std::string> Hand::buttons() {
    std::vector<std::string> names;
    const Value shown = ask("buttons")["buttons"];
    for (const Value& name : shown.items())
        names.push_back(name.toText());
    return names;
}

bool Hand::press(const std::string& part) {
    constexpr int kTries = 4; // each with half a second
    for (int tries = 0; tries < kTries; ++tries, pass(0.5)) {
        std::set<std::string> shown;
        const Value layers = ask("tree")["tree"];
        for (const Value& layer : layers.items())
            addNames(layer, part, shown);
        if (shown.empty())
            continue;
        const std::string wanted = *std::next(shown.begin(), chance.below(static_cast<unsigned>(shown.size())));
        if (!ask("until " + wanted + " 0.5")["ok"].toFlag())
            continue;
        touch(wanted);
        return true;
    }
    return false;
}

// Most taps hit. Some come twice, and the second finds whatever the first has brought there; some glide, and some go beside.
void Hand::touch(const std::string& button) {
    constexpr double kBeside = 60; // units of the stage
    if (!chance.oneIn(6)) {
        play("tap " + button);
        return;
    }
    const Value bounds = ask("tree " + button)["tree"]["bounds"];
    if (bounds.size() != 4)
        return;
    note("meant: " + button);
    const Point middle{bounds[0].toReal() + bounds[2].toReal() / 2, bounds[1].toReal() + bounds[3].toReal() / 2};
    const Point beside = middle + Point{kBeside * (chance.below(3) - 1.0), kBeside * (chance.below(3) - 1.0)};
    switch (chance.below(3)) {
    case 0: play("tap " + text(beside)); break;
    case 1: play(swipe(middle, beside)); break;
    default: play("tap " + text(middle)); play("tap " + text(middle));
    }
}

Point Hand::somewhere() {
    return {static_cast<double>(chance.below(static_cast<unsigned>(stage().stageWidth()))),
            static_cast<double>(chance.below(static_cast<unsigned>(stage().stageHeight())))};
}

void Hand::touchSomewhere() { play("tap " + text(somewhere())); }

// A piece is larger than the steps between these.
std::vector<Point> Hand::litPlaces() {
    constexpr double kStep = 20;
    std::vector<Point> places;
    for (double y = kStep / 2; y < stage().stageHeight(); y += kStep)
        for (double x = kStep / 2; x < stage().stageWidth(); x += kStep)
            if (Context::tutorialsModel().isLocationPermitted(x, y))
                places.push_back({x, y});
    return places;
}

void Hand::obeyLesson() {
    const std::vector<Point> lit = litPlaces();
    if (lit.empty()) { // any touch leads on
        touchSomewhere();
        return;
    }
    const Point place = chance.any(lit);
    switch (chance.below(12)) {
    case 0: touchSomewhere(); break;
    case 1: play(swipe(somewhere(), place)); break;
    case 2: play(swipe(place, somewhere())); break;
    case 3: play(swipe(place, place, kHold)); break;
    case 4: // with the phone turning in his hand, or with two fingers
        play("finger 1 down " + text(place));
        play(chance.oneIn(2) ? "turn" : "tap " + text(somewhere()));
        play("finger 1 up " + text(place));
        break;
    case 5: play("tap " + text(place)); [[fallthrough]]; // and once more
    case 6:
    case 7:
    case 8: play("tap " + text(place)); break;
    default: play(swipe(place, chance.any(lit)));
    }
}

void Hand::makeMove() {
    const Value moves = look()["board"]["moves"];
    if (moves.size() == 0)
        return;
    const Value move = moves[static_cast<std::size_t>(chance.below(static_cast<unsigned>(moves.size())))];
    play(swipe({move[0].toReal(), move[1].toReal()}, {move[2].toReal(), move[3].toReal()}));
}

} // namespace olvara::soak

#include "tests/soak/Walk.h"

#include "Game.h"
#include "platform/base/Log.h"
#include "platform/value/Json.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

namespace olvara::soak {

namespace {

constexpr std::string_view kTap = "tap ";
constexpr std::size_t kRemembered = 40;               // steps
constexpr int kWaysOut = 90;                          // tries to get home, each with a second
constexpr double kUntilAllLives = 3.1 * 3600 * 1000;  // milliseconds
constexpr int kBetweenMeasures = 50;                  // trips
constexpr int kUntilAllIsSeen = 200;                  // trips; until then everything loads for the first time
constexpr double kMostGrowth = 1.15;
constexpr int kMostMeasuresAbove = 8;                 // one after another

// What leads out of wherever the player may be, the best first.
constexpr const char* kExits[] = {"closeButton",  "closeButton2", "cancelButton", "endGameButton",   "laterButton",   "okButton",
                                  "updateButton", "exitButton",   "backButton",   "startGameButton", "settingsButton", "resumeButton"};

} // namespace

// What the player does on a trip. A step that can't be done is left out.
struct Walk::Trip {
    const char* name;
    std::vector<const char*> steps;
};

const std::vector<Walk::Trip>& Walk::trips() {
    static const std::vector<Trip> all{
        {"a level",
         {"tap OlvaraScreen.playButton", "wait 1", "tap LevelStartPanel.playButton", "wait 9", "move", "move", "tap SettingsBar.settingsButton",
          "wait 0.6", "tap SettingsBar.exitButton", "wait 0.8", "tap ExitGameAlert.exitButton", "wait 3"}},
        {"the shop",
         {"tap OlvaraScreen.storeButton", "wait 0.8", "tap StorePanel.plantsButton", "wait 0.3", "tap StorePanel.decorationsButton",
          "tap StorePanel.fishButton", "tap StoreItem.fish02", "wait 0.3", "tap StorePurchasePanel.buyButton", "wait 1"}},
        {"another scene",
         {"tap OlvaraScreen.olvarasButton", "wait 0.8", "tap ChooseOlvaraPanel.olvara1", "wait 2", "tap OlvaraScreen.olvarasButton", "wait 0.8",
          "tap ChooseOlvaraPanel.olvara3"}},
        {"a friend", {"tap OlvaraScreen.visitButton", "wait 1.2", "tap VisitFriendItem.visitButton", "wait 4", "tap OlvaraScreen.backButton"}},
        {"the start", {"send changeScreen {\"screenName\":\"startScreen\"}", "wait 2", "tap StartScreen.startGameButton", "wait 2"}},
        {"the levels", {"tap OlvaraScreen.levelsButton", "wait 1", "tap LevelsPanel.previousButton", "wait 0.4", "tap LevelsPanel.closeButton"}},
        {"dinner", {"tap OlvaraScreen.feeder", "wait 1", "tap OlvaraScreen.feeder", "wait 2"}},
        {"the gifts",
         {"tap OlvaraScreen.giftsButton", "wait 1", "tap GiftsPanel.receivedTab", "wait 0.4", "tap GiftsPanel.sendTab", "wait 0.4",
          "tap GiftItem.sendButton", "wait 1", "tap SendLivesPanel.sendButton"}},
        {"a photo", {"tap OlvaraScreen.pictureButton", "wait 1"}},
        {"the spin", {"tap OlvaraScreen.dailyBonusButton", "wait 1", "tap Slots.spinButton", "wait 4", "tap DailyBonusPanel.closeButton"}},
        {"another language",
         {"tap SettingsBar.settingsButton", "wait 0.8", "tap SettingsBar.localeButton", "wait 0.8", "tap LocaleItem.el.selectedButton",
          "tap LocalesPanel.selectButton"}},
        {"a sale", {"tap OlvaraScreen.sellButton", "touch", "touch", "touch", "wait 1", "tap SellFishPanel.sellButton", "wait 1"}},
    };
    return all;
}

Walk::Walk(const std::filesystem::path& content, const std::filesystem::path& folder, unsigned seed) : chance(seed) {
    server = std::make_unique<GameServer>(GameServer::Options{.port = 0, .assets = content / "remote", .data = folder / "server"});
    const Value phone = Value::object({{"opensAddresses", false}, {"socialAccount", Value::object({{"id", "100000000003"}})}});
    application = std::make_unique<Application>(ApplicationSettings{.surface = Surface::Kind::none,
                                                                    .manualClock = true,
                                                                    .sound = false,
                                                                    .seed = seed,
                                                                    .package = content / "package",
                                                                    .storage = folder / "phone",
                                                                    .services = phone});
    driver = std::make_unique<Driver>(*application, startGame(*application, {.server = server->address(), .locale = {}}));
    play("until StartScreen.facebookButton");
    play("wait 1");
    play("tap StartScreen.facebookButton");
    goHome();
}

Walk::~Walk() = default;

void Walk::run(int trips) {
    for (int trip = 1; trip <= trips; ++trip) {
        go(Walk::trips()[chance() % Walk::trips().size()]);
        goHome();
        if (trip % kBetweenMeasures == 0)
            measure(trip);
    }
    for (const auto& [place, times] : arrivals)
        std::fprintf(stderr, "%d times to %s\n", times, place.c_str());
}

Value Walk::ask(const std::string& command) {
    lastSteps.push_back(command);
    if (lastSteps.size() > kRemembered)
        lastSteps.pop_front();
    const Value answer = driver->run(command);
    if (const std::string& errors = application->nativeStage().shownLog(); !errors.empty())
        complain("nobody caught " + errors);
    return answer;
}

bool Walk::play(const std::string& command) { return ask(command)["ok"].toFlag(); }

void Walk::go(const Trip& trip) {
    lastSteps.push_back(std::string("to ") + trip.name);
    bool arrived = false;
    for (const std::string step : trip.steps) {
        if (oneIn(8))
            touchSomewhere();
        if (oneIn(8))
            play("turn");
        if (oneIn(15))
            return; // something else comes to mind
        if (step == "touch")
            touchSomewhere();
        else if (step == "move")
            makeMove();
        else if (step.starts_with(kTap))
            arrived = press(step.substr(kTap.size()));
        else
            play(step);
    }
    if (arrived)
        ++arrivals[trip.name];
}

bool Walk::press(const std::string& button) { return play("until " + button + " 2") && play("tap " + button); }

void Walk::touchSomewhere() {
    const auto upTo = [this](int most) { return std::to_string(chance() % static_cast<unsigned>(most)); };
    play("tap " + upTo(application->surface().width()) + " " + upTo(application->surface().height()));
}

void Walk::makeMove() {
    const Value moves = ask("state")["board"]["moves"];
    if (moves.size() == 0)
        return;
    std::string drag = "drag";
    for (const Value& number : moves[chance() % static_cast<unsigned>(moves.size())].items())
        drag += " " + std::to_string(number.toReal());
    play(drag + " 0.1");
    play("wait 1.5");
}

void Walk::goHome() {
    for (int tries = 0; tries < kWaysOut; ++tries) {
        const Value state = ask("state"), shown = ask("buttons")["buttons"];
        std::vector<std::string> buttons;
        for (const Value& name : shown.items())
            buttons.push_back(name.toText());
        const bool isAtHub = state["screen"].toText() == "olvaraScreen" && state["panels"].size() == 0 && !state["loading"].toFlag();
        if (isAtHub && std::ranges::find(buttons, "OlvaraScreen.playButton") != buttons.end())
            return;
        leave(buttons);
        play("wait 1");
    }
    complain("there is no way home");
}

// Without lives, in a level or at the start the way leads on by other buttons than out of a panel.
void Walk::leave(const std::vector<std::string>& buttons) {
    for (const char* exit : kExits)
        for (const std::string& button : buttons)
            if (button.ends_with(std::string(".") + exit)) {
                if (button.starts_with("NoLivesAlert"))
                    application->manualClock()->advance(kUntilAllLives);
                play("tap " + button);
                return;
            }
    touchSomewhere();
}

void Walk::measure(int trip) {
    const Value state = ask("state");
    const double objects = state["objects"].toReal(), megabytes = state["megabytes"].toReal();
    std::fprintf(stderr, "after %d trips %.0f objects, %.1f megabytes\n", trip, objects, megabytes);
    if (trip < kUntilAllIsSeen)
        return;
    first = first ? first : std::optional(Size{objects, megabytes});
    const bool hasGrown = objects > kMostGrowth * first->objects || megabytes > kMostGrowth * first->megabytes;
    measuresAbove = hasGrown ? measuresAbove + 1 : 0; // some scenes hold more than others
    if (measuresAbove == kMostMeasuresAbove)
        complain("memory grows");
}

void Walk::complain(const std::string& what) const {
    std::string story = what + "; the last steps:\n";
    for (const std::string& step : lastSteps)
        story += "    " + step + "\n";
    throw std::runtime_error(story + encodeJson(driver->run("buttons")));
}

} // namespace olvara::soak

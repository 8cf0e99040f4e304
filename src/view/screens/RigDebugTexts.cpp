#include "view/screens/RigDebugTexts.h"

#include "board/Attempt.h"
#include "controller/Context.h"
#include "core/utils/DisplayUtil.h"
#include "events/GameEvent.h"
#include "model/GameModel.h"
#include "model/RigState.h"
#include "platform/graphics/Filter.h"
#include "platform/value/NumberText.h"

#include <string>

namespace olvara {

namespace {

constexpr std::uint32_t kWhite = 0xFFFFFF;
constexpr double kSize = 12, kProgressSize = 11;
constexpr Rectangle kRates{690, 10, 60, 120}, kProgress{10, 575, 250, 200}, kMode{10, 10, 250, 120};
constexpr std::string_view kLetters = "RYGBWP"; // of colours 1 to 6

// They lie over everything else, so they need a firm outline.
Ref<TextField> textIn(Rectangle place, double size, const std::string& align) {
    const Ref<TextField> field =
        DisplayUtil::createTextField("", size, kWhite, place.width, place.height, {make<GlowFilter>(0x000000, 1, 4, 6)}, align);
    field->setPosition(place.x, place.y);
    return field;
}

std::string yesOrNo(bool flag) { return flag ? "true" : "false"; }

// A part of the whole, with one decimal that is cut.
std::string percent(double part) { return numberText(wrappedToWhole(part * 1000) / 10.0) + "%"; }

// In easy mode a level stands for all of a range.
std::string rigPercentOf(const board::RigReport& report) {
    if (report.mode != board::RigMode::easy || report.rigLevel == 0)
        return numberText(report.rigPercent);
    return report.rigLevel == 3 ? "+100...+5" : report.rigLevel == 4 ? "+5...-5" : "5";
}

} // namespace

RigDebugTexts::RigDebugTexts()
    : rates(textIn(kRates, kSize, "center")), progress(textIn(kProgress, kProgressSize, "left")), mode(textIn(kMode, kSize, "left")) {
    setTouchable(false);
    rates->setText("rates:");
    progress->setText("0%");
    rates->name = "RigDebugTexts.rates";
    progress->name = "RigDebugTexts.progress";
    mode->name = "RigDebugTexts.mode";
    for (const Ref<TextField>& field : {rates, progress, mode})
        addChild(field);
    Context::dispatcher().listen(GameEvent::CHANGED_DROP_RATES, this, &RigDebugTexts::showRates);
    Context::dispatcher().listen(GameEvent::UPDATE_GAME_PROGRESS, this, &RigDebugTexts::showProgress);
}

void RigDebugTexts::startLevel() {
    showRates();
    showProgress();
    mode->setText(RigState::rigModeStats);
}

void RigDebugTexts::showRates() {
    const board::Attempt* attempt = Context::gameModel().attempt();
    if (!attempt)
        return;
    const board::RigReport report = attempt->rigReport();
    std::string text = "rates:";
    for (std::size_t i = 0; i < kLetters.size(); ++i)
        text += std::string("\n") + kLetters[i] + "=" + std::to_string(report.colorRates[i]) + "%";
    rates->setText(text);
}

void RigDebugTexts::showProgress() {
    const board::Attempt* attempt = Context::gameModel().attempt();
    if (!attempt)
        return;
    const board::RigReport report = attempt->rigReport();
    std::string text = "MATCHES NEEDED: " + std::to_string(report.matchesLeft) + " (" + percent(report.matchesProgress) + ")" +
                       "\nMOVES LEFT: " + std::to_string(report.movesLeft) + " (" + percent(report.movesProgress) + ")" +
                       "\nIS PLAYER AHEAD: " + yesOrNo(report.matchesProgress < report.movesProgress) + "\nRIG ACTIVE (" +
                       rigPercentOf(report) + "%): " + yesOrNo(report.rigLevel > 0) + "\n";
    if (report.movesLeft == 0)
        text += "WIN IN 4 MOVES : " + yesOrNo(report.movesProgressNearMiss >= report.matchesProgressNearMiss) + " [" +
                std::to_string(report.matchesLeftNearMiss) + "]";
    progress->setText(text);
}

} // namespace olvara

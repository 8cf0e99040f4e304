#include "view/panels/tournament/TournamentStartPanel.h"

#include "controller/SetupMap.h"
#include "view/components/ViewParts.h"

namespace olvara {

void TournamentStartPanel::createChildren() {
    const ViewParts parts(*this, "TournamentStartPanel");
    parts.slicedImage("support", "panels/panelBack");
    parts.decorations();
    parts.closeButton([this] { close(); });
    for (int seat = 0; seat < TournamentBrackets::SEATS; ++seat)
        parts.slicedImage("seat" + std::to_string(seat), "panels/giftsHolder", "TournamentStartPanel.seat.grid");
    if (!brackets)
        brackets = make<TournamentBrackets>();
    const auto table = make<Container>();
    addChild(table);
    brackets->setHolder(table);
    Panel::createChildren();
}

void TournamentStartPanel::dispose() {
    if (brackets && !disposed()) {
        brackets->clearForNextRound();
        brackets->prepareToNextRound();
        if (brackets->currRound() > SetupMap::TOURNAMENT_ROUNDS)
            brackets = nullptr;
    }
    Panel::dispose();
}

} // namespace olvara

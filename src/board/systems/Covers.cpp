#include "board/systems/Covers.h"

#include "board/Play.h"

#include <algorithm>
#include <numeric>

namespace olvara::board {

std::string_view nameOf(CoverKind cover) {
    constexpr std::array<std::string_view, 4> kNames{"", "jelly", "slime", "waterSpot"};
    return kNames[static_cast<std::size_t>(cover)];
}

Covers::Covers(Play& play) : play(play), hiddenFish(play.plan.fish.size()) {
    for (const Cell cell : play.board.cells()) {
        const CellPlan& plan = play.plan.rows[static_cast<std::size_t>(cell.row)][static_cast<std::size_t>(cell.column)];
        at(cell) = {plan.cover, plan.coverLayers};
    }
    std::iota(hiddenFish.begin(), hiddenFish.end(), 0);
}

void Covers::clear(Cell cell) {
    if (!play.playing || !play.board.exists(cell))
        return;
    Covered& covered = at(cell);
    if (play.plan.createsJelly) {
        if (covered.layers > 0)
            return;
        add(cell, CoverKind::jelly);
        note(Scored::createJelly, cell, nameOf(CoverKind::jelly));
        return;
    }
    if (covered.layers == 0)
        return;
    --covered.layers;
    play.tell(olvara::board::Covered{cell, covered.cover, covered.layers, covered.layers + 1});
    if (covered.layers > 0)
        return;
    note(Scored::removeJelly, cell, nameOf(covered.cover));
    if (covered.cover == CoverKind::slime)
        play.after(1, Wait::rest, [this] { freeFish(); });
}

void Covers::add(Cell cell, CoverKind cover, int layers) {
    if (!play.playing || !play.board.exists(cell))
        return;
    Covered& covered = at(cell);
    const int before = std::exchange(covered.layers, covered.layers + layers);
    covered.cover = cover;
    play.tell(olvara::board::Covered{cell, cover, covered.layers, before});
}

void Covers::freeFish() {
    const auto isFree = [this](int fish) {
        const FishPlan& plan = play.plan.fish[static_cast<std::size_t>(fish)];
        return std::ranges::all_of(plan.cells,
                                   [&](Cell way) { return !play.board.exists(plan.cell + way) || layersAt(plan.cell + way) == 0; });
    };
    const std::vector<int> present = hiddenFish;
    for (const int fish : present) {
        if (!isFree(fish))
            continue;
        std::erase(hiddenFish, fish);
        fishJustFreed = fish;
        const FishPlan& plan = play.plan.fish[static_cast<std::size_t>(fish)];
        note(Scored::removeFish, plan.cell, plan.type);
        fishJustFreed = -1;
    }
}

// Covers are no pieces; what is told of them has a piece's form all the same.
void Covers::note(Scored what, Cell cell, std::string_view type) {
    Piece place;
    place.number = -1;
    place.cell = cell;
    play.session.note(what, &place, 0, type);
}

} // namespace olvara::board

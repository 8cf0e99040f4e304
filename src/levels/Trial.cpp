#include "levels/Trial.h"

#include "board/Attempt.h"
#include "board/Session.h"
#include "levels/CarefulPlayer.h"

#include <optional>
#include <random>

namespace olvara {

namespace {

using namespace board;

constexpr Steps kLongestMove = 60 * 300; // steps; a board that still runs then will never rest

// One attempt and who plays it.
class Game {
public:
    Game(const BoardPlan& plan, const Start& start, PlayerKind player, std::uint64_t seed)
        : attempt(plan, start, seed), player(player), random(seed) {}

    void playInto(TrialResult& result) {
        ++result.attempts;
        attempt.begin();
        int movesLeft = 0; // before the end turns them into blasts
        for (Steps moved = 0; attempt.now() - moved < kLongestMove; attempt.step()) {
            const Rest rest = attempt.rest();
            if (!attempt.isEnding())
                movesLeft = attempt.session().movesLeft;
            if (rest == Rest::won) {
                ++result.won;
                result.movesLeft += movesLeft;
                result.score += attempt.session().score;
                return;
            }
            if (player == PlayerKind::restless && interferes(rest)) {
                moved = attempt.now();
                continue;
            }
            if (rest == Rest::outOfMoves || rest == Rest::noMoves) {
                result.stuck += rest == Rest::noMoves;
                noteMissed(result);
                return;
            }
            const bool thinks = player == PlayerKind::restless && random() % 4 != 0;
            if (rest != Rest::yourMove || thinks)
                continue;
            if (const std::optional<Move> move = nextMove(); move && attempt.swap(move->from, move->to))
                moved = attempt.now();
        }
        ++result.hung;
    }

private:
    std::optional<Move> nextMove() {
        if (player == PlayerKind::careful)
            return CarefulPlayer(attempt).bestMove();
        const std::vector<Move> moves = attempt.moves();
        return moves.empty() ? std::nullopt : std::optional(moves[random() % moves.size()]);
    }

    // Does something now and then, whatever the board is doing; false: nothing.
    bool interferes(Rest rest) {
        constexpr unsigned kStepsBetween = 150;
        constexpr int kMostAids = 20; // else the attempt might go on for ever
        if (aids >= kMostAids || random() % kStepsBetween != 0)
            return false;
        ++aids;
        if (rest == Rest::outOfMoves) {
            attempt.addMoves(5);
            attempt.goOn();
            return true;
        }
        constexpr Booster kBoosters[] = {Booster::smash, Booster::dragon, Booster::submarine, Booster::shuffle, Booster::colorBomb};
        const std::vector<Cell>& cells = attempt.board().cells();
        return attempt.use(kBoosters[random() % std::size(kBoosters)], cells[random() % cells.size()]);
    }

    void noteMissed(TrialResult& result) const {
        for (const Task& task : attempt.session().tasks)
            if (!task.isDone())
                ++result.missed[std::string(nameOf(task.kind)) + (task.target > 0 ? std::to_string(task.target) : "")];
    }

    Attempt attempt;
    PlayerKind player;
    std::mt19937_64 random;
    int aids = 0;
};

} // namespace

TrialResult tryOut(const BoardPlan& plan, const Start& start, PlayerKind player, int attempts) {
    TrialResult result;
    for (int seed = 1; seed <= attempts; ++seed)
        Game(plan, start, player, static_cast<std::uint64_t>(seed)).playInto(result);
    return result;
}

} // namespace olvara

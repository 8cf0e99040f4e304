#include "AnyLevel.h"
#include "board/Attempt.h"
#include "board/Board.h"
#include "board/systems/Covers.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

namespace olvara::board {
namespace {

#ifdef NDEBUG
constexpr int kLevels = 300;
#else
constexpr int kLevels = 15; // under the sanitizers everything takes several times as long
#endif

// Knows of a board only what the news tell, as a view does.
class Watcher {
public:
    explicit Watcher(const Attempt& attempt) : board(attempt.board()), covers(attempt.covers()) {
        for (const Cell cell : board.cells()) {
            layers[cell.row][cell.column] = covers.layersAt(cell);
            if (const Piece* piece = board.at(cell); piece && piece->cell == cell)
                pieces[piece->number] = {lookOf(*piece), cell};
        }
    }

    void hear(const News& news) {
        if (const auto* covered = std::get_if<Covered>(&news))
            layers[covered->cell.row][covered->cell.column] = covered->layers;
        else if (const auto* appeared = std::get_if<Appeared>(&news))
            pieces[appeared->piece] = {appeared->look, appeared->at};
        else if (const auto* gone = std::get_if<Gone>(&news))
            pieces.erase(gone->piece);
        else if (const auto* moved = std::get_if<Moved>(&news); moved && pieces.contains(moved->piece))
            pieces[moved->piece].place = moved->to;
        else if (const auto* changed = std::get_if<Changed>(&news); changed && pieces.contains(changed->piece))
            pieces[changed->piece].look = changed->look;
        else if (const auto* blast = std::get_if<Blast>(&news))
            beamsIntoNothing += std::ranges::count_if(blast->targets, [this](PieceNumber target) { return !pieces.contains(target); });
    }

    // What is seen otherwise than it is; empty: nothing.
    std::string mistakes() const {
        std::string text;
        if (beamsIntoNothing > 0)
            text += std::to_string(beamsIntoNothing) + " beams went to where nothing is; ";
        std::map<PieceNumber, Seen> others = pieces;
        for (const Cell cell : board.cells()) {
            if (layers[cell.row][cell.column] != covers.layersAt(cell))
                text += "what lies in row " + std::to_string(cell.row) + ", column " + std::to_string(cell.column) + " looks different; ";
            const Piece* piece = board.at(cell);
            if (!piece || piece->cell != cell)
                continue;
            const auto seen = others.find(piece->number);
            const std::string what =
                std::string(piece->type()) + " in row " + std::to_string(cell.row) + ", column " + std::to_string(cell.column);
            if (seen == others.end()) {
                text += what + " can't be seen; ";
                continue;
            }
            Look look = lookOf(*piece);
            if (piece->is(Kind::pig))
                look.count = seen->second.look.count; // nobody sees how long it is stunned
            if (!(seen->second.place == Place(cell)))
                text += what + " is seen elsewhere; ";
            else if (seen->second.look != look)
                text += what + " looks different; ";
            others.erase(seen);
        }
        for (const auto& [number, seen] : others)
            text += std::string(typeOf(seen.look.kind, seen.look.stage)) + " is seen but gone; ";
        return text;
    }

private:
    struct Seen {
        Look look;
        Place place;
    };
    const Board& board;
    const Covers& covers;
    std::map<PieceNumber, Seen> pieces;
    std::ptrdiff_t beamsIntoNothing = 0;
    int layers[kMostRows][kMostColumns] = {};
};

TEST(News, ShowTheBoardAsItIs) {
    for (int seed = 1; seed <= kLevels; ++seed) {
        const AnyLevel level(seed);
        Attempt attempt(level.plan, {.moves = 15}, static_cast<std::uint64_t>(seed));
        attempt.keepNews(true);
        Watcher watcher(attempt);
        attempt.begin();
        std::mt19937 random(static_cast<unsigned>(seed));
        for (int moves = 0; moves < 15; ++moves) {
            attempt.runUntilQuiet();
            for (const News& news : attempt.takeNews())
                watcher.hear(news);
            EXPECT_EQ(watcher.mistakes(), "") << "level " << seed << " after " << moves << " moves";
            const std::vector<Move> possible = attempt.moves();
            const std::vector<Cell>& cells = attempt.board().cells();
            if (HasFailure() || attempt.rest() != Rest::yourMove || possible.empty())
                break;
            const Booster booster = random() % 2 == 0 ? Booster::smash : Booster::dragon;
            const Move& move = possible[random() % possible.size()];
            if (random() % 4 != 0 || !attempt.use(booster, cells[random() % cells.size()]))
                attempt.swap(move.from, move.to);
        }
    }
}

} // namespace
} // namespace olvara::board

#pragma once

#include "board/News.h"

#include <vector>

namespace olvara::board {

class Play;

// What a special piece reaches when it goes off, alone or together with another. A blast passes over obstacles and gaps; what each
// piece suffers is for the rules of its kind.
class Blasts {
public:
    explicit Blasts(Play& play) : play(play) {}

    void stripedBlow(Piece& centre, BlastShape direction);
    void stripedDirectedBlow(Piece& centre, BlastShape direction, int rows, int columns);
    void wrappedBlow(Piece& centre, Colour colour);
    void xBlow(Piece& centre);
    void blowXLine(Piece& centre, Piece& other, BlastShape direction); // both diagonals and a line
    void transform5x5AndExplode(Piece& centre);
    void blowAll(Piece& centre);
    void colorBlow(Piece& bomb, Colour colour);
    void transformAndExplode(Piece& bomb, Kind kind, Colour colour);

private:
    using Pieces = std::vector<Piece*>;

    void blowLine(Piece& centre, BlastShape direction, int dwell, std::int64_t firstAfter);
    Pieces lineFrom(Cell start, Cell way, Cell across, int width) const;
    Pieces columnThrough(Cell centre);
    Pieces squareAround(Cell centre, int radius) const;
    Pieces diagonalsThrough(const Piece& centre) const;
    Pieces ofColour(const Piece& bomb, Colour colour) const;
    static void mark(const Pieces& pieces, int dwell, Colour colour);
    void handOver(const Pieces& pieces, Scored score, Steps after);
    void handOverInTurn(const Pieces& pieces, Scored score, std::int64_t between, std::int64_t first = 0);
    void setOff(Piece& piece, int freeAfter);
    void hitBombItself(Piece& bomb);
    void tell(BlastShape shape, const Piece& centre, Colour colour, bool big, const Pieces& targets = {}, std::size_t turned = 0);

    Play& play;
    std::vector<Colour> colorsPool; // for a colour bomb that nobody has given a colour
};

} // namespace olvara::board

#pragma once

#include "platform/base/Geometry.h"

#include <vector>

namespace olvara {

class DisplayObject;
class Panel;

// Finds the place on the screen where the words of a lesson hide least of what the player wants to see, yet near to what they are about.
class WordsPlace {
public:
    void spareLighted(const Rectangle& area, Point around = {});
    void spareBoard(); // each of its cells
    // Texts and buttons of the panel to which a touch on the subject would go, or else of the screen.
    void spareBeneath(const Panel& lesson, Point subject);

    // The usual place where the words hide nothing there, else the best one.
    Rectangle find(const Rectangle& usual, Point subject) const;

private:
    static constexpr double kLighted = 1000, kReadable = 10, kSeen = 1; // what it costs to hide one unit of area

    struct Spared {
        Rectangle area;
        double cost;
    };

    void spareTextsAndButtons(const DisplayObject& view);
    double hiddenBy(const Rectangle& words) const;

    std::vector<Spared> spared;
};

} // namespace olvara

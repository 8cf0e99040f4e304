#pragma once

#include "sampler/Page.h"

#include <vector>

namespace olvara {

// Each fills a page with what its name says.
void showSprites(Page& page);
void showTexts(Page& page);
void showSlices(Page& page);
void showMasksAndFilters(Page& page);
void showClips(Page& page);
void showParticles(Page& page);
void showFish(Page& page);
void showLists(Page& page);
void showSounds(Page& page);
void showButtons(Page& page);
void showGrid(Page& page);
void showPanels(Page& page);
void showToolTips(Page& page);
void showCounters(Page& page);
void showCurtain(Page& page);
void showFlights(Page& page);
void showSheet(Page& page);
void showLanguages(Page& page);
void showPageControls(Page& page);

struct PageEntry {
    const char* name;
    void (*fill)(Page& page);
};

// In the order in which they are turned.
inline const std::vector<PageEntry> kPages{
    {"Sprites", showSprites},
    {"Texts", showTexts},
    {"Slices", showSlices},
    {"Filters", showMasksAndFilters},
    {"Clips", showClips},
    {"Particles", showParticles},
    {"Fish", showFish},
    {"Lists", showLists},
    {"Sounds", showSounds},
    {"Buttons", showButtons},
    {"Grid", showGrid},
    {"Panels", showPanels},
    {"ToolTips", showToolTips},
    {"Counters", showCounters},
    {"Curtain", showCurtain},
    {"Flights", showFlights},
    {"Sheet", showSheet},
    {"Languages", showLanguages},
    {"PageControls", showPageControls},
};

} // namespace olvara

#include "view/game/BoardClips.h"

#include "controller/Context.h"
#include "core/utils/ClipUtils.h"
#include "events/GameEvent.h"
#include "model/HelpersModel.h"

namespace olvara {

namespace {

bool isThere(const char* bundle) { return ClipUtils::getBundle(bundle).get() != nullptr; }

void tellWhenReady() {
    if (isThere(BoardClips::BOARD) && isThere(BoardClips::BOMBS))
        send<GameEvent>(GameEvent::BOARD_EFFECTS_READY);
}

} // namespace

void BoardClips::load() {
    for (const char* bundle : {BOARD, BOMBS, HELPERS, BABY})
        if (!isThere(bundle))
            ClipUtils::loadAssets(bundle, tellWhenReady);
    if (Context::helpersModel().getHelper(HelpersModel::WAND) && !isThere(WAND))
        ClipUtils::loadAssets(WAND);
}

bool BoardClips::bombsLoaded() { return isThere(BOMBS); }
bool BoardClips::allLoaded() { return isThere(BOARD) && isThere(BOMBS) && isThere(HELPERS); }

} // namespace olvara

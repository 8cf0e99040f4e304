#pragma once

#include "model/PlayerScenes.h"
#include "model/vos/SceneOwnerVO.h"

namespace olvara {

// Brings scenes that were furnished under an older layout up to date: plants and decorations are put back where the
// catalogue has them, and the experience is measured anew against the present chests. A friend's scenes change in memory
// only, for the visit.
class SceneUpdate {
public:
    SceneUpdate(PlayerScenes& player, SceneOwnerVO& owner);

    void run(); // nothing for a scene of the present layout
    void addDecorationsInOlvara(SceneNumber number, bool toCurrentXp); // copies of all that the catalogue has for the scene

private:
    bool isOld() const;
    void removeAllDecorations();
    int determineDesiredXp() const;
    void add(const StoreItemVO& storeItem, SceneNumber number);
    bool isOwn() const { return player.user().get() == &owner; }

    PlayerScenes& player;
    SceneOwnerVO& owner;
};

} // namespace olvara

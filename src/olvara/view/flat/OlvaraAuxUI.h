#pragma once

#include "core/ui/Button.h"
#include "core/ui/Group.h"

#include <functional>
#include <string>
#include <vector>

namespace olvara {

// The column of small buttons at the hub's left side: gifts, the daily spin, other games, a photo of the scene, offers; and at its right
// side what concerns network and login. A button whose panel the game doesn't have isn't there.
class OlvaraAuxUI : public Container {
public:
    OlvaraAuxUI();

    void updateButtons(); // after a change of network or login; new ones slide in
    void onResize();
    void setVisitingMode(bool visiting);

private:
    struct Entry {
        Ref<Button> button;
        std::function<bool()> isWanted;
    };

    void createColumn();
    void addEntry(const char* picture, const char* panel, const char* tooltip, void (OlvaraAuxUI::*onTap)(),
                  std::function<bool()> isWanted = [] { return true; });
    void createCorner();
    void slideIn();
    void placeAtRight(const Ref<Button>& button) const;
    void recordStartPoints() const;
    static Point middleOf(const Ref<Button>& button);

    void onGifts();
    void onDailyBonus();
    void onPromotion();
    void onDeal();
    void onPicture();
    bool asksForLogin(const Ref<Button>& button) const; // the social network knows the player's friends and page

    Ref<Group> column;
    std::vector<Entry> entries;
    Ref<Button> giftsButton, pictureButton;
    Ref<Button> offlineButton, fbButton, fbEarnButton;
    bool visitingMode = false;
};

} // namespace olvara

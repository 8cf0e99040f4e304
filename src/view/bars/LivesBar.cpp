#include "view/bars/LivesBar.h"

#include "controller/Context.h"
#include "core/managers/PopUpManager.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"
#include "core/utils/StringUtil.h"
#include "events/LifeEvent.h"
#include "events/OpenPanelEvent.h"
#include "events/UserEvent.h"
#include "model/LivesModel.h"
#include "view/components/ViewParts.h"

namespace olvara {

namespace {

constexpr Point kTipOffset{30, 30}, kPhoneTipOffset{60, 60}; // beyond the finger, which is larger there

} // namespace

LivesBar::LivesBar() {
    createNormalState();
    createInfiniteState();
    Context::popUpManager().assignToolTip([] { return textFor("tooltip_addLives"); }, this,
                                          {.align = "alignLeft-alignBottom", .offset = Context::isPhone() ? kPhoneTipOffset : kTipOffset});
    Context::dispatcher().listen(LifeEvent::LIVES_CHANGE, this, &LivesBar::refresh);
    Context::dispatcher().listen(LifeEvent::LIVES_TICK, this, &LivesBar::refreshTime);
    Context::dispatcher().listen(UserEvent::LOCALE_CHANGE, this, &LivesBar::relabel);
    relabel();
    refresh();
}

void LivesBar::createNormalState() {
    const ViewParts parts(*normalState, "LivesBar");
    const auto plate = parts.image("livesBar", "bars/livesBar");
    DisplayUtil::addTouchAction(plate, {.onPress = [this] { onTap(); }});
    txtLives = parts.text("txtLives", "");
    txtTimeLeft = parts.text("txtTimeLeft", "");
    lblNextLife = parts.text("lblNextLife", "");
    parts.button("addLivesButton", "bars/addButton", "", [this] { onTap(); });
}

void LivesBar::createInfiniteState() {
    const ViewParts parts(*infiniteState, "LivesBar");
    parts.image("infiniteLivesBar", "bars/infiniteLivesBar");
    txtInfiniteLivesTimeLeft = parts.text("txtInfiniteLivesTimeLeft", "");
    lblInfiniteLives = parts.text("lblInfiniteLives", "");
}

void LivesBar::refresh() {
    const LivesModel& lives = Context::livesModel();
    const auto& state = lives.hasUnlimitedLives() ? infiniteState : normalState;
    if (state->parent() != this) {
        removeChildren();
        addChild(state);
    }
    txtLives->setText(std::to_string(lives.fullLives()));
    refreshTime();
}

void LivesBar::refreshTime() {
    const LivesModel& lives = Context::livesModel();
    txtInfiniteLivesTimeLeft->setText(lives.timeLeftForUnlimitedLives());
    txtTimeLeft->setText(lives.hasMaximumLives() ? "--:--" : StringUtil::mmssFormatTime(lives.timeToNextLife()));
}

void LivesBar::relabel() {
    lblNextLife->setText(textFor("nextLife_label"));
    lblInfiniteLives->setText(textFor("unlimitedLives_label"));
}

void LivesBar::onTap() const {
    if (isEnabled())
        send<OpenPanelEvent>(OpenPanelEvent::ADD_LIVES_PANEL);
}

} // namespace olvara


#include "controller/EventsMap.h"
#include "core/Tunables.h"
#include "model/Neighbours.h"
#include "olvara/view/flat/BonusPeriodAlert.h"
#include "olvara/view/flat/OlvaraScreen.h"
#include "view/GameApp.h"
#include "view/Views.h"
#include "view/alerts/AwardCoinAlert.h"
#include "view/alerts/ExitGameAlert.h"
#include "view/alerts/IDFAConsentAlert.h"
#include "view/alerts/MovesBlowAlert.h"
#include "view/alerts/NoCurrencyAlert.h"
#include "view/alerts/NoLivesAlert.h"
#include "view/alerts/NoPossibleMovesAlert.h"
#include "view/alerts/OfflineAlert.h"
#include "view/alerts/OlvaraUpdatedAlert.h"
#include "view/alerts/OutOfMovesAlert.h"
#include "view/alerts/PausedGameAlert.h"
#include "view/alerts/ServerErrorAlert.h"
#include "view/alerts/UpdateAppAlert.h"
#include "view/panels/ConnectingPanel.h"
#include "view/panels/FacebookPanel.h"
#include "view/panels/GiftsPanel.h"
#include "view/panels/InviteFriendsPanel.h"
#include "view/panels/LevelEndPanel.h"
#include "view/panels/LevelStartPanel.h"
#include "view/panels/LikePanel.h"
#include "view/panels/LocalesPanel.h"
#include "view/panels/PassedFriendPanel.h"
#include "view/panels/PermissionsPanel.h"
#include "view/panels/PicturePanel.h"
#include "view/panels/RatePanel.h"
#include "view/panels/SendLivesPanel.h"
#include "view/panels/SharePanel.h"
#include "view/panels/TutorialPanel.h"
#include "view/panels/WelcomePanel.h"
#include "view/screens/StartScreen.h"

namespace olvara {

namespace {

template <class S> void addScreen(const char* name) {
    GameApp::addScreen(name, [] { return make<S>(); });
}

} // namespace

void registerViews() {
    addScreen<StartScreen>(GameApp::START_SCREEN);
    addScreen<OlvaraScreen>(GameApp::OLVARA_SCREEN);

    EventsMap::addDialog(OpenAlertEvent::AWARD_COIN_ALERT, panelClass<AwardCoinAlert>);
    EventsMap::addDialog(OpenAlertEvent::BONUS_PERIOD_ALERT, panelClass<BonusPeriodAlert>);
    EventsMap::addDialog(OpenAlertEvent::IDFA_CONSENT_ALERT, panelClass<IDFAConsentAlert>);
    EventsMap::addDialog(OpenAlertEvent::EXIT_GAME_ALERT, panelClass<ExitGameAlert>);
    EventsMap::addDialog(OpenAlertEvent::MOVES_BLOW_ALERT, panelClass<MovesBlowAlert>);
    EventsMap::addDialog(OpenAlertEvent::NO_CURRENCY_ALERT, panelClass<NoCurrencyAlert>);
    EventsMap::addDialog(OpenAlertEvent::NO_LIVES_ALERT, panelClass<NoLivesAlert>);
    EventsMap::addDialog(OpenAlertEvent::NO_POSSIBLE_MOVES_ALERT, panelClass<NoPossibleMovesAlert>);
    EventsMap::addDialog(OpenAlertEvent::OUT_OF_MOVES_ALERT, panelClass<OutOfMovesAlert>);
    EventsMap::addDialog(OpenAlertEvent::PAUSED_GAME_ALERT, panelClass<PausedGameAlert>);
    EventsMap::addDialog(OpenAlertEvent::OFFLINE_ALERT, panelClass<OfflineAlert>);
    EventsMap::addDialog(OpenAlertEvent::OLVARA_UPDATED_ALERT, panelClass<OlvaraUpdatedAlert>);
    EventsMap::addDialog(OpenAlertEvent::SERVER_ERROR_ALERT, panelClass<ServerErrorAlert>);
    EventsMap::addDialog(OpenAlertEvent::UPDATE_APP_ALERT, panelClass<UpdateAppAlert>);

    EventsMap::addDialog(OpenPanelEvent::CONNECTING_PANEL, panelClass<ConnectingPanel>);
    EventsMap::addDialog(OpenPanelEvent::FACEBOOK_PANEL, panelClass<FacebookPanel>);
    EventsMap::addDialog(OpenPanelEvent::LEVEL_END_PANEL, panelClass<LevelEndPanel>);
    EventsMap::addDialog(OpenPanelEvent::LEVEL_START_PANEL, panelClass<LevelStartPanel>);
    EventsMap::addDialog(OpenPanelEvent::LOCALES_PANEL, panelClass<LocalesPanel>);
    EventsMap::addDialog(OpenPanelEvent::PERMISSIONS_PANEL, panelClass<PermissionsPanel>);
    EventsMap::addDialog(OpenPanelEvent::GIFTS_PANEL, panelClass<GiftsPanel>);
    EventsMap::addDialog(OpenPanelEvent::INVITE_FRIENDS_PANEL, panelClass<InviteFriendsPanel>);
    EventsMap::addDialog(OpenPanelEvent::LIKE_PANEL, panelClass<LikePanel>);
    EventsMap::addDialog(OpenPanelEvent::PASSED_FRIEND_PANEL, panelClass<PassedFriendPanel>);
    EventsMap::addDialog(OpenPanelEvent::PICTURE_PANEL, panelClass<PicturePanel>);
    EventsMap::addDialog(OpenPanelEvent::RATE_PANEL, panelClass<RatePanel>);
    EventsMap::addDialog(OpenPanelEvent::SEND_LIVES_PANEL, panelClass<SendLivesPanel>);
    EventsMap::addDialog(OpenPanelEvent::SHARE_PANEL, panelClass<SharePanel>);
    EventsMap::addDialog(OpenPanelEvent::TUTORIAL_PANEL, panelClass<TutorialPanel>);
    EventsMap::addDialog(OpenPanelEvent::WELCOME_PANEL, panelClass<WelcomePanel>);

    Neighbours::tutorialPanel = &panelClass<TutorialPanel>;
    Neighbours::isInTutorialBubble = [](const Panel& panel, Point point) {
        return dynamic_cast<const TutorialPanel&>(panel).isInBubble(point);
    };
    Neighbours::sendLivesPanelIsDue = SendLivesPanel::shouldDisplay;
    Neighbours::lifeGiftsAreOn = [] { return GiftsPanel::ENABLE_LIFE_GIFT; };
    Neighbours::selectBooster = BoostersSelector::selectBooster;
    Neighbours::clearSelectedBoosters = BoostersSelector::clearSelectedBoosters;

    Tunables::add("BoostersSelector.AUTO_SELECT_BOOSTERS", BoostersSelector::AUTO_SELECT_BOOSTERS);
    Tunables::add("GiftsPanel.ENABLE_LIFE_GIFT", GiftsPanel::ENABLE_LIFE_GIFT);
    Tunables::add("LocalesPanel.SUPPORTED_LOCALES", LocalesPanel::SUPPORTED_LOCALES);
}

} // namespace olvara

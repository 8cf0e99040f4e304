#include "view/Views.h"

#include "controller/EventsMap.h"
#include "core/Tunables.h"
#include "olvara/view/flat/BonusPeriodAlert.h"
#include "olvara/view/flat/OlvaraScreen.h"
#include "view/GameApp.h"
#include "view/alerts/AwardCoinAlert.h"
#include "view/alerts/IDFAConsentAlert.h"
#include "view/alerts/OfflineAlert.h"
#include "view/alerts/OlvaraUpdatedAlert.h"
#include "view/alerts/ServerErrorAlert.h"
#include "view/alerts/UpdateAppAlert.h"
#include "view/panels/ConnectingPanel.h"
#include "view/panels/FacebookPanel.h"
#include "view/panels/LocalesPanel.h"
#include "view/panels/PermissionsPanel.h"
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
    EventsMap::addDialog(OpenAlertEvent::OFFLINE_ALERT, panelClass<OfflineAlert>);
    EventsMap::addDialog(OpenAlertEvent::OLVARA_UPDATED_ALERT, panelClass<OlvaraUpdatedAlert>);
    EventsMap::addDialog(OpenAlertEvent::SERVER_ERROR_ALERT, panelClass<ServerErrorAlert>);
    EventsMap::addDialog(OpenAlertEvent::UPDATE_APP_ALERT, panelClass<UpdateAppAlert>);

    EventsMap::addDialog(OpenPanelEvent::CONNECTING_PANEL, panelClass<ConnectingPanel>);
    EventsMap::addDialog(OpenPanelEvent::FACEBOOK_PANEL, panelClass<FacebookPanel>);
    EventsMap::addDialog(OpenPanelEvent::LOCALES_PANEL, panelClass<LocalesPanel>);
    EventsMap::addDialog(OpenPanelEvent::PERMISSIONS_PANEL, panelClass<PermissionsPanel>);
    EventsMap::addDialog(OpenPanelEvent::WELCOME_PANEL, panelClass<WelcomePanel>);

    Tunables::add("LocalesPanel.SUPPORTED_LOCALES", LocalesPanel::SUPPORTED_LOCALES);
}

} // namespace olvara

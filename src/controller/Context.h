#pragma once

#include "platform/application/Application.h"

#include <functional>
#include <string>
#include <string_view>

namespace olvara {

class Account;
class AdsModel;
class AnimationsManager;
class AssetsManager;
class CallsMap;
class DailyBonusModel;
class DealsModel;
class EndGameLoopModel;
class EventsMap;
class FriendsModel;
class GameApp;
class GameModel;
class GenericEvent;
class HelpersModel;
class ImagesPool;
class LangManager;
class LayersManager;
class LevelsModel;
class LivesModel;
class LoadController;
class LogManager;
class MobileCallsMap;
class MobileGDStorageManager;
class MobileLoadController;
class Olvara;
class PopUpManager;
class ProductsModel;
class ProfileModel;
class ScreensManager;
class ServerQueue;
class SetupMap;
class SoundsManager;
class SoundsMap;
class StatsController;
class StorageManager;
class StoreModel;
class Tests;
class TutorialsModel;
class UserModel;

// Where any code of the game finds its services, and the answers to what views and models ask everywhere: phone or web,
// online, signed in, guest, the shape of the screen. One is made when the upper layer's root arrives on its stage. That
// makes every manager, model and controller once, in a fixed order; they live for the whole run.
class Context {
public:
    static constexpr const char* WEB_ENVIRONMENT = "webEnvironment";
    static constexpr const char* MOBILE_ENVIRONMENT = "mobileEnvironment";
    static constexpr const char* UNIDENTIFIED_ACCOUNT = "unidentified";
    static constexpr const char* REGISTERED_GUEST_PREFIX = "guest_";

    // Makes all services and starts the loading chain.
    static void create(const Ref<GameApp>& root);
    static void destroy(); // lets go of everything in reverse order; for the end of the program and tests
    static bool hasInstance() { return created; }

    static void registerEnvironment(std::string value); // before anything else
    static void registerConfig(Value config);           // the game data's CONFIG

    // Each subsystem says how its services are made, under its number in the order of creation (see InjectorMap.h).
    static void addService(int order, std::function<void()> make);
    // Called by those functions: provide<StorageManager>(make<MobileStorageManager>(…)). Tests put doubles here.
    template <class T, class U> static void provide(const Ref<U>& service) {
        slot<T> = service.get();
        keep(Ref<Counted>(service), [] { slot<T> = nullptr; });
    }
    template <class T> static bool has() { return slot<T> != nullptr; }
    template <class T> static T& get() { return *slot<T>; } // for what has no name below

    static GameApp& root() { return *slot<GameApp>; }
    static EventDispatcher& dispatcher(); // the bus
    static void tell(GenericEvent& event); // to it; a request that nobody hears is logged
    static Stage& stage();                // of the lower layer while that is stepped, else of the upper one
    static NativeStage& nativeStage();
    static const Value& config() { return configuration; }

    static AssetsManager& assetsManager() { return *slot<AssetsManager>; }
    static ImagesPool& imagesPool() { return *slot<ImagesPool>; }
    static LayersManager& layersManager() { return *slot<LayersManager>; }
    static ScreensManager& screensManager() { return *slot<ScreensManager>; }
    static PopUpManager& popUpManager() { return *slot<PopUpManager>; }
    static StorageManager& storageManager() { return *slot<StorageManager>; }
    static MobileGDStorageManager* storageGDManager() { return slot<MobileGDStorageManager>; } // phones only
    static AnimationsManager& animationsManager() { return *slot<AnimationsManager>; }
    static SoundsManager& soundsManager() { return *slot<SoundsManager>; }
    static LangManager& langManager() { return *slot<LangManager>; }
    static LogManager& logManager() { return *slot<LogManager>; }
    static ServerQueue& serverQueue() { return *slot<ServerQueue>; }
    static LoadController& loadController() { return *slot<LoadController>; }
    static MobileLoadController* mobileLoadController() { return slot<MobileLoadController>; } // phones only
    static EventsMap& eventsMap() { return *slot<EventsMap>; }
    static SoundsMap& soundsMap() { return *slot<SoundsMap>; }
    static Account& account() { return *slot<Account>; } // who plays: the UserModel, as the shell knows it
    static UserModel& userModel() { return *slot<UserModel>; }
    static FriendsModel& friendsModel() { return *slot<FriendsModel>; }
    static HelpersModel& helpersModel() { return *slot<HelpersModel>; }
    static LivesModel& livesModel() { return *slot<LivesModel>; }
    static LevelsModel& levelsModel() { return *slot<LevelsModel>; }
    static GameModel& gameModel() { return *slot<GameModel>; }
    static EndGameLoopModel& endGameLoopModel() { return *slot<EndGameLoopModel>; }
    static TutorialsModel& tutorialsModel() { return *slot<TutorialsModel>; }
    static StoreModel& storeModel() { return *slot<StoreModel>; }
    static ProfileModel& profileModel() { return *slot<ProfileModel>; }
    static AdsModel& adsModel() { return *slot<AdsModel>; }
    static DailyBonusModel& dailyBonusModel() { return *slot<DailyBonusModel>; }
    static ProductsModel& productsModel() { return *slot<ProductsModel>; }
    static DealsModel& dealsModel() { return *slot<DealsModel>; }
    static StatsController& statsController() { return *slot<StatsController>; }
    static SetupMap& setupMap() { return *slot<SetupMap>; }
    static CallsMap& callsMap() { return *slot<CallsMap>; }
    static MobileCallsMap* mobileCallsMap() { return slot<MobileCallsMap>; } // phones only
    static Olvara* olvara() { return slot<Olvara>; } // the scene's root, once it is made
    static Tests& tests() { return *slot<Tests>; }

    inline static bool guestFlag = false; // the last init call was a guest's

    static bool isMobile();
    static bool isOnline();
    static bool isFBConnected();
    static bool isUnidentified();
    static bool isRegisteredGuest();
    static bool isPhone();
    static bool isLandscape();
    static double ratio(); // width to height of the upper layer's viewport
    static bool isSquareish();
    static bool isIPhoneXXL();
    static int notchAdjustment(); // units kept clear for the notch
    static bool fullscreen();
    static void setFullscreen(bool fullscreen);
    static bool isInLevel();
    static Value pageParameters();

private:
    template <class T> inline static T* slot = nullptr;
    static void keep(Ref<Counted> service, std::function<void()> forget);

    inline static bool created = false;
    inline static std::string environment;
    inline static Value configuration;
};

// Tells an event on the bus: send<GameEvent>(GameEvent::ADD_XP, {{"value", 3}}).
template <class E> void send(const char* type, std::vector<Value::Entry> data = {}) {
    Context::tell(*make<E>(type, Value::object(std::move(data))));
}

} // namespace olvara

#include "controller/InjectorMap.h"

#include "controller/Context.h"
#include "controller/EventsMap.h"
#include "controller/LogManager.h"
#include "controller/SetupMap.h"
#include "core/managers/AnimationsManager.h"
#include "core/managers/ImagesPool.h"
#include "core/managers/LangManager.h"
#include "core/managers/LayersManager.h"
#include "core/managers/MobileGDStorageManager.h"
#include "core/managers/PopUpManager.h"
#include "core/managers/ScreensManager.h"
#include "core/managers/SoundsManager.h"
#include "core/managers/SoundsMap.h"
#include "core/managers/StorageManager.h"
#include "view/GameApp.h"

namespace olvara {

namespace {

template <class T> void addPlain(ServiceOrder order) {
    Context::addService(order, [] { Context::provide<T>(make<T>()); });
}

void provideStorage() {
    if (Context::isMobile())
        Context::provide<StorageManager>(make<MobileStorageManager>(SetupMap::STORAGE_NAME));
    else
        Context::provide<StorageManager>(make<StorageManager>(SetupMap::STORAGE_NAME));
}

void provideGameDataStorage() {
    if (Context::isMobile())
        Context::provide<MobileGDStorageManager>(make<MobileGDStorageManager>(SetupMap::STORAGE_GD_NAME));
}

} // namespace

void registerCoreServices() {
    addPlain<AssetsManager>(kAssetsManager);
    addPlain<ImagesPool>(kImagesPool);
    Context::addService(kLayersManager, [] { Context::provide<LayersManager>(make<LayersManager>(&Context::root())); });
    Context::addService(kScreensManager, [] {
        Context::provide<ScreensManager>(make<ScreensManager>(&Context::layersManager(), LayersManager::SCREENS_LAYER));
    });
    Context::addService(kPopUpManager, [] { Context::provide<PopUpManager>(make<PopUpManager>(&Context::layersManager())); });
    Context::addService(kStorageManager, provideStorage);
    Context::addService(kMobileGDStorageManager, provideGameDataStorage);
    Context::addService(kAnimationsManager, [] {
        Context::provide<AnimationsManager>(make<AnimationsManager>(&Context::assetsManager()));
    });
    addPlain<SoundsManager>(kSoundsManager);
    addPlain<LangManager>(kLangManager);
    addPlain<LogManager>(kLogManager);
    Context::addService(kEventsMap, [] { Context::provide<EventsMap>(make<EventsMap>(&Context::dispatcher())); });
    Context::addService(kSoundsMap, [] {
        Context::provide<SoundsMap>(make<SoundsMap>(Context::dispatcher(), &Context::soundsManager(), &Context::assetsManager(),
                                                    &Context::storageManager()));
    });
}

} // namespace olvara

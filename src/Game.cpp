#include "Game.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/EventsMap.h"
#include "controller/GameApp.h"
#include "controller/InjectorMap.h"
#include "controller/OlvaraMobile.h"
#include "controller/SetupMap.h"
#include "core/CoreTunables.h"
#include "core/Runtime.h"
#include "core/Tunables.h"
#include "core/managers/LayersManager.h"
#include "core/managers/ScreensManager.h"
#include "events/AppEvents.h"
#include "model/LevelServices.h"
#include "model/UserModel.h"
#include "olvara/model/SceneServices.h"
#include "view/Views.h"

#include <stdexcept>
#include <utility>

namespace olvara {

namespace {

// Each subsystem says what it has.
void registerSubsystems() {
    registerCoreTunables();
    registerCoreServices();
    registerPlayerModels();
    registerLevelModels();
    registerSceneModels();
    registerViews();
}

Value openPanels() {
    Value names = Value::list();
    const auto layer = Context::layersManager().getLayer(LayersManager::PANELS_LAYER);
    for (int i = 0; i < layer->childCount(); ++i)
        if (const auto panel = as<Panel>(layer->childAt(i)); panel && panel->visible())
            names.push(panel->name);
    return names;
}

class Game : public Program {
public:
    Game(Application& application, GameOptions options) : base(make<OlvaraMobile>()) {
        Runtime::use(&application);
        registerSubsystems();
        SetupMap::SERVER_ADDRESS = std::move(options.server);
        SetupMap::LOCALE = std::move(options.locale);
        base->init();
    }
    ~Game() override {
        Context::destroy();
        base = nullptr;
        Tunables::reset(); // another game of this process begins afresh
        Runtime::use(nullptr);
    }

    Value state() const override {
        return Value::object({{"screen", Context::screensManager().currentScreenName()},
                              {"loading", Context::root().isLoading},
                              {"panels", openPanels()},
                              {"online", Context::isOnline()},
                              {"userId", Context::account().userId()},
                              {"player", Context::account().record()}});
    }

    void send(std::string type, Value data) override {
        Ref<GenericEvent> event = EventsMap::makeRequest(type, data);
        if (!event)
            event = makeAppEvent(type, data);
        if (!event)
            throw std::invalid_argument("the game knows no event \"" + type + "\"");
        Context::tell(*event);
    }

private:
    Ref<OlvaraMobile> base;
};

} // namespace

Ref<Program> startGame(Application& application, GameOptions options) { return make<Game>(application, std::move(options)); }

} // namespace olvara

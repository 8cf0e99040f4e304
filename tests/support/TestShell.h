#pragma once

#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/GameApp.h"
#include "controller/InjectorMap.h"
#include "controller/LoadController.h"
#include "core/CoreTunables.h"
#include "core/Tunables.h"
#include "core/utils/AlignUtil.h"
#include "platform/display/Layer.h"
#include "tests/support/TestApplication.h"

#include <functional>

namespace olvara {

// The game's services on an application without a window, in the phone edition unless told otherwise: the bus, the managers,
// and whatever else the test enters. No start begins.
class TestShell {
public:
    explicit TestShell(ApplicationSettings settings = {}, const std::function<void()>& enterMore = {},
                       const char* environment = Context::MOBILE_ENVIRONMENT)
        : test(std::move(settings)) {
        registerCoreTunables();
        registerCoreServices();
        Context::addService(kUserModel, [] { Context::provide<Account>(make<Account>()); });
        Context::addService(kLoadController, [] { Context::provide<LoadController>(make<Resting>()); });
        if (enterMore)
            enterMore();
        Context::registerEnvironment(environment);
        AlignUtil::STAGE_WIDTH = 1366;
        AlignUtil::STAGE_HEIGHT = 768;
        layer = test.application.addLayer({0, 0, 1366, 768}, 1366, 768);
        layer->start();
        layer->stage().addChild(make<GameApp>());
        Context::root().setSceneIsThere();
    }
    ~TestShell() {
        Context::destroy();
        Tunables::reset();
    }

    void run(double seconds) { test.run(seconds); }

    TestApplication test;
    Ref<Layer> layer;

private:
    class Resting : public LoadController {
        void initLoadingChain() override {}
    };
};

} // namespace olvara

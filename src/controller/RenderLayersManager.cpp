#include "controller/RenderLayersManager.h"

#include "controller/AboveController.h"
#include "controller/BottomLayerSupport.h"
#include "controller/Context.h"
#include "controller/GameApp.h"
#include "controller/GameBase.h"
#include "controller/RequestFields.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/ScreensManager.h"
#include "core/utils/DisplayUtil.h"
#include "events/OpenPanelEvent.h"
#include "platform/scene3d/Scene3D.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kSetUpDelay = 10; // milliseconds, like all below
constexpr double kSceneStopDelay = 1000;
constexpr double kCoverTime = 3000; // while lost pictures come back
constexpr double kLockTime = 30;

Application& application() { return Runtime::application(); }

} // namespace

RenderLayersManager::RenderLayersManager(GameBase& base) : base(base) {
    shownBase = &base;
    createLayers();
    application().listen("renderFrame", this, &RenderLayersManager::drawFrame);
    application().surface().listen("created", this, &RenderLayersManager::onCardRestored);
    application().nativeStage().listen("resize", this, &RenderLayersManager::onWindowResized);
}

RenderLayersManager::~RenderLayersManager() {
    for (const Ref<Layer>& layer : {bottomLayer, topLayer})
        application().removeLayer(layer.get());
    bottomLayer = topLayer = nullptr;
    overlays.clear();
    shownBase = nullptr;
}

void RenderLayersManager::onWindowResized() {
    forceResize();
    if (application().nativeStage().coverPicture())
        base.showPreloading(true); // in the new shape
}

void RenderLayersManager::createLayers() {
    const Rectangle pixels = base.viewPort();
    application().scene3D().setViewport(pixels);
    bottomLayer = application().addLayer(pixels, pixels.width, pixels.height);
    bottomLayer->stage().addChild(make<BottomLayerSupport>());
    bottomLayer->start();

    topLayer = application().addLayer(pixels, pixels.width, pixels.height);
    application().setFrameRate(SetupMap::FPS);
    topLayer->start();
    base.onResize(); // before the root comes: what the services build is laid out on the logical stage
    topLayer->stage().addChild(make<GameApp>());
    application().timers().after(kSetUpDelay, this, [this] { finishSetUp(); });
}

void RenderLayersManager::finishSetUp() {
    Context::dispatcher().listen(ScreenEvent::CHANGE_SCREEN, this, &RenderLayersManager::onChangeScreen);
    Context::dispatcher().listen(ScreenEvent::TAKE_PICTURE, this, &RenderLayersManager::onTakePicture);
    if (aboveController.makeSceneRoot) {
        sceneRoot = aboveController.makeSceneRoot(application().scene3D());
        sceneRoot->show(false);
    }
    Context::root().setSceneIsThere();
}

// The frame

void RenderLayersManager::drawFrame() {
    if (renderingPrevented)
        return;
    const double seconds = application().secondsOfFrame();
    if (Context::hasInstance() && Context::screensManager().currentScreenName() == GameApp::OLVARA_SCREEN)
        bottomLayer->step(seconds);
    if (drawsScene)
        application().scene3D().draw();
    if (captureNextRender)
        capture();
    topLayer->step(seconds);
    application().scene3D().drawOnTop(overlays);
}

void RenderLayersManager::capture() {
    captureNextRender = false;
    const Value picture = Value::object({{"bitmapData", application().surface().capture()}});
    send<OpenPanelEvent>(OpenPanelEvent::PICTURE_PANEL, {{"initObj", picture}});
}

void RenderLayersManager::onTakePicture() {
    captureNextRender = true;
    application().surface().wantFrame();
}

void RenderLayersManager::onChangeScreen(ScreenEvent& event) {
    application().timers().cancel(sceneStop); // the hub was left and is shown again
    if (sceneRoot)
        sceneRoot->show();
    if (event.screenName == GameApp::OLVARA_SCREEN) {
        if (sceneRoot)
            sceneRoot->start();
        drawsScene = true;
        return;
    }
    sceneStop = application().timers().after(kSceneStopDelay, this, [this] {
        if (sceneRoot)
            sceneRoot->stop();
        drawsScene = false;
    });
}

// The graphics card lost all pictures. While they come back, the splash covers the holes.

void RenderLayersManager::onCardRestored() {
    if (platformName() != DisplayUtil::ANDROID_SYSTEM)
        return;
    setCovered(true);
    application().timers().after(kCoverTime, this, [this] { setCovered(false); });
}

void RenderLayersManager::setCovered(bool covered) {
    renderingPrevented = covered;
    if (covered)
        base.showPreloading(false);
    else
        base.hidePreloading();
}

// What others ask

void RenderLayersManager::tempLockBottomLayer() {
    bottomLayerLocked = true;
    application().timers().after(kLockTime, [] { bottomLayerLocked = false; });
}

void RenderLayersManager::removePivotFromOverlays(const Model* model) {
    const auto found = std::ranges::find(overlays, model, &Ref<Model>::get);
    if (found != overlays.end())
        overlays.erase(found);
}

void RenderLayersManager::forceResize() {
    if (shownBase)
        shownBase->onResize();
}

void RenderLayersManager::setViewport(const Rectangle& pixels) {
    if (sceneRoot)
        sceneRoot->setViewport(pixels);
}

void RenderLayersManager::start() { topLayer->start(); }

void RenderLayersManager::stop() {
    if (!SetupMap::MOBILE_SIMULATOR_TESTING)
        topLayer->stop();
}

void RenderLayersManager::dispose() {
    if (!SetupMap::MOBILE_SIMULATOR_TESTING)
        topLayer->stage().removeChildren(0, -1, true);
}

} // namespace olvara

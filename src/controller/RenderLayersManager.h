#pragma once

#include "controller/SceneRoot.h"
#include "core/events/ScreenEvent.h"
#include "platform/application/Application.h"
#include "platform/display/Layer.h"
#include "platform/scene3d/Model.h"

#include <functional>
#include <vector>

namespace olvara {

class GameBase;

// Draws every frame: the underwater scene's 2D backdrop, its 3D fish, above them the layer with all screens and panels, and at
// last single models that stand in panels. Backdrop and fish are only drawn around the hub.
class RenderLayersManager : public Counted {
public:
    inline static Ref<Layer> bottomLayer; // counts in pixels
    inline static Ref<Layer> topLayer;    // counts in units of the logical stage; its root is the GameApp
    static double scaleFactorRatio() { return topLayer->contentScale() / bottomLayer->contentScale(); }

    inline static bool bottomLayerLocked = false; // a touch that turned a page above must not pick a decoration beneath
    static void tempLockBottomLayer();

    // Models drawn above everything, in the order in which they came.
    static void addPivotToOverlays(const Ref<Model>& model) { overlays.push_back(model); }
    static void removePivotFromOverlays(const Model* model);

    static void forceResize();

    explicit RenderLayersManager(GameBase& base);
    ~RenderLayersManager() override;

    void setViewport(const Rectangle& pixels); // of the scene's camera
    void start();
    void stop();
    void dispose();

private:
    void onWindowResized();
    void createLayers();
    void finishSetUp();
    void drawFrame();
    void capture();
    void onChangeScreen(ScreenEvent& event);
    void onTakePicture();
    void onCardRestored();
    void setCovered(bool covered);

    inline static std::vector<Ref<Model>> overlays;
    inline static GameBase* shownBase = nullptr;

    GameBase& base;
    Ref<SceneRoot> sceneRoot;
    bool drawsScene = false;
    bool captureNextRender = false;
    bool renderingPrevented = false;
    Timers::Id sceneStop = 0; // due a second after the hub was left
};

} // namespace olvara

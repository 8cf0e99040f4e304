#pragma once

#include "core/managers/LayersManager.h"
#include "core/ui/ClipProxy.h"

#include <functional>

namespace olvara {

// The curtain of foam that covers every change of screens and long loads. It closes, stays closed and moving until somebody
// opens it, and opens.
class ClipLoadingIndicator : public Container {
public:
    static constexpr double kCloseTime = 400; // milliseconds
    static constexpr double kOpenTime = 500;  // at most

    inline static bool readyToShow = true; // may its pictures be loaded?

    // It lies on the top layer and listens to the bus for changes of the stage.
    ClipLoadingIndicator(const Ref<LayersManager>& layers, EventDispatcher& bus);

    std::function<void(const char* step)> onFunnelStep; // hears "startCloudAnimation" when it closes

    void load();
    bool loaded() const { return proxy && proxy->loaded(); }

    // The callback runs behind the closed curtain; at once if it is closed, closing or opening.
    void show(std::function<void()> callback = {});
    void hide(bool forceCallback = false); // forced, the callback of the last show() runs now, maybe once more

    void dispose() override;

private:
    void onClosed();
    void onOpened(int hiding);
    void fitStage();

    const Ref<LayersManager> layers;
    const Weak<EventDispatcher> bus;
    Ref<ClipProxy> proxy;
    bool shown = false, hideInProgress = false;
    int hidings = 0;
    std::function<void()> callback;
};

} // namespace olvara

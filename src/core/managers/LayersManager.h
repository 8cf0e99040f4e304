#pragma once

#include "platform/display/Container.h"

#include <vector>

namespace olvara {

// The stacked drawing layers under the application's root. A layer of -1 means the default layer; what names a layer that
// does not exist does nothing. Removing never disposes.
class LayersManager : public Counted {
public:
    static constexpr int BACKGROUND_LAYER = 0;
    static constexpr int SCREENS_LAYER = 1;
    static constexpr int BARS_LAYER = 2;
    static constexpr int PANELS_LAYER = 3; // panels with their backdrop, and what covers screens and bars
    static constexpr int TOP_LAYER = 4;    // tooltips, cursors, the loading curtain

    // Throws std::invalid_argument without a root.
    explicit LayersManager(Ref<Container> root, int layerCount = 5);

    void initLayers(int count); // in place of the present ones
    void destroyLayers();
    void shiftLayer(int layer, Point offsets);
    Ref<Container> getLayer(int layer = -1) const;
    int getLayerIndex(const Container* layer) const; // -1 for none

    int defaultLayer = 0;

    void addChild(const Ref<DisplayObject>& child, int layer = -1); // on top, taken out of any other layer
    void addChildAt(const Ref<DisplayObject>& child, int index, int layer = -1);
    void removeChild(const Ref<DisplayObject>& child, int layer = -1);
    void removeChildAt(int index, int layer = -1);
    void removeLayerChildren(int layer = -1);
    void removeAllChildren();

    int getChildIndex(const DisplayObject* child, int layer = -1) const; // -1: not in it, -2: no such layer
    Ref<DisplayObject> getChildAt(int index, int layer = -1) const;
    int getChildLayer(const DisplayObject* child) const; // the first that contains it at any depth, else -1
    bool contains(const DisplayObject* child, int layer = -1) const;
    int numChildren(int layer = -1) const; // -1: no such layer

    // The children must be in the layer.
    void swapChildren(const DisplayObject* a, const DisplayObject* b, int layer = -1);
    void swapChildrenAt(int i, int j, int layer = -1);
    void sendBackwards(const DisplayObject* child, int layer = -1);
    void bringForwards(const DisplayObject* child, int layer = -1);
    void sendToBack(const Ref<DisplayObject>& child, int layer = -1);
    void bringToFront(const Ref<DisplayObject>& child, int layer = -1);

private:
    Ref<Container> root;
    std::vector<Ref<Container>> layers;
};

} // namespace olvara

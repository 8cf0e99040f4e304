#include "core/managers/LayersManager.h"

#include <stdexcept>

namespace olvara {

LayersManager::LayersManager(Ref<Container> newRoot, int layerCount) : root(std::move(newRoot)) {
    if (!root)
        throw std::invalid_argument("LayersManager: Invalid root level");
    initLayers(layerCount);
}

void LayersManager::initLayers(int count) {
    destroyLayers();
    for (int i = 0; i < count; ++i) {
        layers.push_back(make<Container>());
        root->addChild(layers.back());
    }
}

void LayersManager::destroyLayers() {
    for (const auto& layer : layers) {
        layer->removeChildren();
        root->removeChild(layer);
    }
    layers.clear();
}

Ref<Container> LayersManager::getLayer(int layer) const {
    const int index = layer == -1 ? defaultLayer : layer;
    return index >= 0 && index < static_cast<int>(layers.size()) ? layers[index] : nullptr;
}

int LayersManager::getLayerIndex(const Container* layer) const {
    for (std::size_t i = 0; i < layers.size(); ++i)
        if (layers[i] == layer)
            return static_cast<int>(i);
    return -1;
}

void LayersManager::shiftLayer(int layer, Point offsets) {
    if (const auto moved = getLayer(layer))
        moved->setPosition(offsets);
}

void LayersManager::addChild(const Ref<DisplayObject>& child, int layer) { addChildAt(child, numChildren(layer), layer); }

void LayersManager::addChildAt(const Ref<DisplayObject>& child, int index, int layer) {
    if (const auto target = getLayer(layer))
        target->addChildAt(child, index);
}

void LayersManager::removeChild(const Ref<DisplayObject>& child, int layer) {
    if (contains(child.get(), layer))
        child->removeFromParent();
}

void LayersManager::removeChildAt(int index, int layer) {
    if (const auto from = getLayer(layer))
        from->removeChildAt(index);
}

void LayersManager::removeLayerChildren(int layer) {
    if (const auto emptied = getLayer(layer))
        emptied->removeChildren();
}

void LayersManager::removeAllChildren() {
    for (const auto& layer : layers)
        layer->removeChildren();
}

int LayersManager::getChildIndex(const DisplayObject* child, int layer) const {
    const auto of = getLayer(layer);
    return of ? of->indexOf(child) : -2;
}

Ref<DisplayObject> LayersManager::getChildAt(int index, int layer) const {
    const auto of = getLayer(layer);
    return of ? of->childAt(index) : nullptr;
}

int LayersManager::getChildLayer(const DisplayObject* child) const {
    for (std::size_t i = 0; i < layers.size(); ++i)
        if (child && layers[i]->contains(child))
            return static_cast<int>(i);
    return -1;
}

bool LayersManager::contains(const DisplayObject* child, int layer) const {
    const auto of = getLayer(layer);
    return of && child && of->contains(child);
}

int LayersManager::numChildren(int layer) const {
    const auto of = getLayer(layer);
    return of ? of->childCount() : -1;
}

void LayersManager::swapChildren(const DisplayObject* a, const DisplayObject* b, int layer) {
    if (const auto of = getLayer(layer))
        of->swapChildren(a, b);
}

void LayersManager::swapChildrenAt(int i, int j, int layer) {
    if (const auto of = getLayer(layer))
        of->swapChildren(of->childAt(i).get(), of->childAt(j).get());
}

void LayersManager::sendBackwards(const DisplayObject* child, int layer) {
    const int index = getChildIndex(child, layer);
    if (index > 0)
        swapChildrenAt(index, index - 1, layer);
}

void LayersManager::bringForwards(const DisplayObject* child, int layer) {
    const int index = getChildIndex(child, layer);
    if (index >= 0 && index + 1 < numChildren(layer))
        swapChildrenAt(index, index + 1, layer);
}

void LayersManager::sendToBack(const Ref<DisplayObject>& child, int layer) { addChildAt(child, 0, layer); }

void LayersManager::bringToFront(const Ref<DisplayObject>& child, int layer) { addChild(child, layer); }

} // namespace olvara

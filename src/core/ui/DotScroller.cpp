#include "core/ui/DotScroller.h"

#include "core/Runtime.h"
#include "platform/graphics/TextureStore.h"

namespace olvara {

namespace {

constexpr double kSpacing = 1.8; // widths of a dot

} // namespace

DotScroller::DotScroller(int numberOfDots) : filled(make<Image>(Runtime::application().textures().find("panels/fullDot"))) {
    const Ref<Texture> emptyDot = Runtime::application().textures().find("panels/emptyDot");
    for (int i = 0; i < numberOfDots; ++i) {
        const Ref<Button> dot = Button::createButton(emptyDot);
        dots.push_back(dot);
        dot->name = "DotScroller." + std::to_string(i);
        dot->action = [this, i] {
            setCurrentIndex(i);
            dispatch("change");
        };
        dot->setX(i * spacing());
        addChild(dot);
    }
    filled->setTouchable(false);
    setCurrentIndex(0);
}

double DotScroller::spacing() const { return dots.empty() ? 0 : kSpacing * dots.front()->width(); }

void DotScroller::setCurrentIndex(int index) {
    currentIndex = index;
    filled->setX(index * spacing());
    addChild(filled);
}

} // namespace olvara

#include "core/ui/DotScroller.h"
#include "core/ui/LevelsScrollBar.h"
#include "platform/graphics/TextureStore.h"
#include "tests/core/ViewTest.h"

namespace olvara {
namespace {

class PageControls : public ViewTest {
protected:
    void addPicture(const char* name, int width, int height) { test.application.textures().addPicture(name, make<Picture>(width, height)); }
    template <class T> Ref<T> add(const Ref<T>& control) {
        control->listen("change", [this](Event&) { ++changes; });
        stage.addChild(control);
        control->setPosition(100, 100);
        return control;
    }
    int changes = 0;
};

TEST_F(PageControls, ATapOnADotFillsIt) {
    addPicture("panels/emptyDot", 20, 20);
    addPicture("panels/fullDot", 20, 20);
    const auto dots = add(make<DotScroller>(4));
    EXPECT_EQ(dots->width(), 3 * 36 + 20);
    tap(dots->childNamed("DotScroller.2"));
    EXPECT_EQ(dots->currentIndex, 2);
    EXPECT_EQ(dots->childAt(dots->childCount() - 1)->x(), 72);
    EXPECT_EQ(changes, 1);
}

TEST_F(PageControls, TheThumbFollowsTheFingerButStaysOnTheTrack) {
    addPicture("panels/levelsScrollerTrack", 400, 26);
    addPicture("panels/levelsScrollerThumb", 40, 40);
    const auto bar = add(make<LevelsScrollBar>());
    const auto thumb = bar->childAt(1);
    press({300, 110});
    EXPECT_DOUBLE_EQ(bar->value(), 0.5);
    drag({499, 110});
    letGo({499, 110});
    EXPECT_EQ(thumb->x(), 388);
    EXPECT_EQ(changes, 3);
    bar->setValue(0);
    EXPECT_DOUBLE_EQ(thumb->x(), 14.4);
    EXPECT_EQ(bar->value(), 0);
}

} // namespace
} // namespace olvara

#include "core/managers/LayoutManager.h"
#include "core/ui/Alert.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"
#include "sampler/Pages.h"

namespace olvara {

namespace {

Ref<Button> laidOut(const char* texture, const char* key, const std::string& label, Button::Action action) {
    const auto button =
        Button::createButton(Page::texture(texture), std::move(action), label, LayoutManager::askStyle(std::string(key) + ".label"));
    LayoutManager::apply(button, key);
    return button;
}

// A dialog as the game's own are: by the layout data, with two answers.
class SampleAlert : public Alert {
protected:
    void createChildren() override {
        supportTexture = Page::texture("panels/alertSupport");
        title = "Leave the sea?";
        titleStyle = LayoutManager::askStyle("ExitGameAlert.titleStyle");
        message = "The fish will miss you. They always wave when you come back.";
        messageStyle = LayoutManager::askStyle("ExitGameAlert.messageStyle");
        icon = Page::texture("panels/sadCreatures");
        iconPosition = LayoutManager::askPoint("ExitGameAlert.icon");
        addChild(make<SliceImage>(supportTexture, LayoutManager::askRectangle("ExitGameAlert.support.grid")));
        support = childAt(0);
        LayoutManager::apply(support, "ExitGameAlert.support");
        for (const auto& button : {laidOut("panels/cancelButton", "ExitGameAlert.exitButton", "Leave", [this] { close(); }),
                                   laidOut("panels/resumeButton", "ExitGameAlert.resumeButton", "Stay", [this] { close(); })})
            addChild(button);
        Alert::createChildren();
    }
};

// A larger one that opens the other above itself.
class SamplePanel : public Panel {
protected:
    void createChildren() override {
        const auto support = make<SliceImage>(Page::texture("panels/panelBack"), LayoutManager::askRectangle("LevelsPanel.support.grid"));
        LayoutManager::apply(support, "LevelsPanel.support");
        addChild(support);
        addChild(laidOut("panels/closeButton", "LevelsPanel.closeButton", "", [this] { close(); }));
        const auto title = DisplayUtil::createTextFieldFromStyle(LayoutManager::askStyle("ExitGameAlert.titleStyle"), "Treasures");
        addChild(title);
        AlignUtil::centerTop(support, title, {0, 60});
        const auto chests = make<Group>(Group::HORIZONTAL_LAYOUT, 60, AlignUtil::ALIGN_BOTTOM);
        for (const char* const chest : {"chest1", "chest2", "chest3"})
            chests->addChild(make<Image>(Page::texture(chest)));
        addChild(chests);
        AlignUtil::centerMiddle(support, chests);
        Panel::createChildren();
    }
};

} // namespace

void showPanels(Page& page) {
    const auto popUps = page.tools.popUps;
    const auto open = [popUps](const PanelClass& type, PanelTransition transition) {
        popUps->createPanel(type, {.transition = std::move(transition), .fitToScreen = true});
    };
    page.button("Alert", 100, 140, [open] { open(panelClass<SampleAlert>, PopUpManager::standardTransition()); });
    page.button("Panel", 400, 140, [open] { open(panelClass<SamplePanel>, PopUpManager::standardTransition()); });
    page.button("Two", 700, 140, [open] {
        open(panelClass<SamplePanel>, PopUpManager::standardTransition());
        open(panelClass<SampleAlert>, PopUpManager::standardTransition());
    });
    page.button("Fade", 100, 280, [open] { open(panelClass<SampleAlert>, {PopUpManager::PANEL_FADE()}); });
    page.button("Slide", 400, 280, [open] { open(panelClass<SampleAlert>, {PopUpManager::PANEL_SLIDE_TOP()}); });
    page.button("Flash", 700, 280, [popUps] { popUps->blitz(); });
}

} // namespace olvara

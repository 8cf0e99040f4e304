#include "view/panels/ConnectingPanel.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "events/UserEvent.h"
#include "view/components/ViewParts.h"

namespace olvara {

namespace {

constexpr double kPatience = 20000; // milliseconds; then the player may go on without an answer

} // namespace

ConnectingPanel::ConnectingPanel() {
    Context::dispatcher().listen(UserEvent::USER_LOADED, this, &ConnectingPanel::onUserLoaded);
    Context::dispatcher().listen(UserEvent::USER_LOGIN_FAILED, this, &ConnectingPanel::onLoginFailed);
}

void ConnectingPanel::createChildren() {
    const ViewParts parts(*this, "ConnectingPanel");
    parts.slicedImage("support", "panels/panelBack");
    closeButton = parts.closeButton([this] { close(); });
    closeButton->setVisible(false);
    parts.decorations();
    txtTitle = parts.text("txtTitle", textFor("panel_connecting_title"));
    txtBody = parts.text("txtBody", textFor("panel_connecting_body"));
    okButton = parts.button("okButton", "panels/okButton", "button_ok", [this] { close(); });
    okButton->setVisible(false);
    Runtime::application().timers().after(kPatience, this, [this] { closeButton->setVisible(true); });
    Panel::createChildren();
}

void ConnectingPanel::onLoginFailed() {
    setVisible(true);
    txtTitle->setText(textFor("panel_connecting_error_title"));
    txtBody->setText(textFor("panel_connecting_error_body"));
    okButton->setVisible(true);
    closeButton->setVisible(true);
}

void ConnectingPanel::close(std::function<void()> onClose) {
    setVisible(false);
    Panel::close(std::move(onClose));
}

} // namespace olvara

#include "view/panels/AfterLevelPanel.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "events/TutorialEvent.h"
#include "model/TutorialsModel.h"

namespace olvara {

void AfterLevelPanel::close(std::function<void()> onClose) {
    if (closing())
        return;
    Panel::close(std::move(onClose));
    send<TutorialEvent>(TutorialEvent::TRIGGER_TUTORIAL,
                        {{"trigger", TutorialsModel::TUTORIAL_TRIGGER_RETURN_TO_MAP}, {"triggerValue", Context::account().nextLevel()}});
}

} // namespace olvara

#include "platform/services/PageSocial.h"

namespace olvara {

void PageSocial::requestDialog(Value dialog,
                               std::function<void(const std::string& id, const std::vector<std::string>& recipients)> onComplete,
                               std::function<void()> onCancel, std::function<void(const std::string&)>) {
    page.registerCallback("requestCallback", [onComplete = std::move(onComplete), onCancel = std::move(onCancel)](const Value& answer) {
        if (answer[0].isNothing()) {
            onCancel();
            return;
        }
        std::vector<std::string> recipients;
        for (const Value& recipient : answer[1].items())
            recipients.push_back(recipient.toText());
        onComplete(answer[0].toText(), recipients);
    });
    page.call("page_request_js", {dialog});
}

} // namespace olvara

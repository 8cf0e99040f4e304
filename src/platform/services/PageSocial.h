#pragma once

#include "platform/services/StandInSocial.h"

namespace olvara {

// The social network around the web edition. The page has logged the player in already and shows the network's own dialog for
// requests: page_request_js(dialog), which answers with olvara.requestCallback(id, recipients), or with null when it was closed.
class PageSocial : public StandInSocial {
public:
    PageSocial(PageService& page, const Outcomes& outcomes, Answers& answers) : StandInSocial(outcomes, answers, {}, {}), page(page) {}

    void requestDialog(Value dialog, std::function<void(const std::string& id, const std::vector<std::string>& recipients)> onComplete,
                       std::function<void()> onCancel, std::function<void(const std::string&)> onError) override;

private:
    PageService& page;
};

} // namespace olvara

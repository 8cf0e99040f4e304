#pragma once

#include "platform/services/Answers.h"
#include "platform/services/Outcomes.h"
#include "platform/services/Services.h"

#include <set>

namespace olvara {

// An advert network without adverts: whatever is shown is over in the next turn.
class StandInAdverts : public AdvertService {
public:
    StandInAdverts(const Outcomes& outcomes, Answers& answers) : outcomes(outcomes), answers(answers) {}

    bool supported() const override { return !outcomes.is("adverts", "unsupported"); }
    void setUp(Value) override {}
    std::string consentStatus() const override { return status; }
    void showConsentForm(std::function<void(bool ok)> onAnswer) override;
    void load(std::string kind, std::string placement) override;
    bool ready(std::string kind, std::string placement) const override { return loaded.contains({kind, placement}); }
    void show(std::string kind, std::string placement) override;

private:
    void tell(const std::string& kind, const std::string& placement, std::string_view event);

    const Outcomes& outcomes;
    Answers& answers;
    std::string status = "required";
    std::set<std::pair<std::string, std::string>> loaded;
};

} // namespace olvara

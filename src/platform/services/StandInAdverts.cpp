#include "platform/services/StandInAdverts.h"

#include <map>
#include <vector>

namespace olvara {

namespace {

// What becomes of a film that is shown, by the chosen outcome.
const std::map<std::string, std::vector<std::string_view>, std::less<>> kStories{
    {"completedThenDismissed", {"shown", "completed", "dismissed"}},
    {"dismissedThenCompleted", {"shown", "dismissed", "completed"}},
    {"dismissed", {"shown", "dismissed"}},
};

} // namespace

void StandInAdverts::tell(const std::string& kind, const std::string& placement, std::string_view event) {
    dispatch("adEvent", Value::object({{"kind", kind}, {"placement", placement}, {"event", event}}));
}

void StandInAdverts::showConsentForm(std::function<void(bool ok)> onAnswer) {
    answers.later([this, onAnswer = std::move(onAnswer)] {
        const bool ok = !outcomes.is("adverts", "consentFails");
        if (ok)
            status = "obtained";
        onAnswer(ok);
    });
}

void StandInAdverts::load(std::string kind, std::string placement) {
    answers.later([this, kind = std::move(kind), placement = std::move(placement)] {
        if (outcomes.is("adverts", "neverReady"))
            return;
        loaded.insert({kind, placement});
        tell(kind, placement, "ready");
    });
}

void StandInAdverts::show(std::string kind, std::string placement) {
    answers.later([this, kind = std::move(kind), placement = std::move(placement)] {
        const auto story = kStories.find(outcomes.of("adverts"));
        if (loaded.erase({kind, placement}) == 0 || story == kStories.end()) {
            tell(kind, placement, "failed");
            return;
        }
        for (const std::string_view event : story->second)
            tell(kind, placement, event);
    });
}

} // namespace olvara

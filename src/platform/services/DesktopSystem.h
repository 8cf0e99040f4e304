#pragma once

#include "platform/services/Outcomes.h"
#include "platform/services/Services.h"

namespace olvara {

// Opens pages, mails and store addresses with the desktop's own program. Settings can keep it from opening anything
// ("opensAddresses": false, as the driver does); the last address can be read either way.
class DesktopSystem : public SystemService {
public:
    DesktopSystem(const Outcomes& outcomes, const Value& settings)
        : outcomes(outcomes), opens(settings["opensAddresses"].isAbsent() || settings["opensAddresses"].toFlag()) {}

    bool canRate() const override { return !outcomes.is("system", "unsupported"); }
    void setStoreId(std::string) override {}
    void showRating() override { ++ratingsShown; }
    bool open(std::string address) override;

    int ratingsShown = 0;
    std::string lastOpened;

private:
    const Outcomes& outcomes;
    bool opens;
    int opener = 0; // the process that opened the last address
};

} // namespace olvara

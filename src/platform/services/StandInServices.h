#pragma once

#include "platform/services/Answers.h"
#include "platform/services/Outcomes.h"
#include "platform/services/Services.h"

#include <filesystem>
#include <memory>

namespace olvara {

// The settings file of the simulated phone (docs/phone.md). Throws std::runtime_error that names the file.
Value readPhoneSettings(const std::filesystem::path& file);

// The phone services of a computer that is no phone: a simulated device whose answers are chosen by name. What it remembers is
// in the folder.
class StandInServices : public PhoneServices {
public:
    explicit StandInServices(const Value& settings, const std::filesystem::path& folder = {});
    ~StandInServices() override;

    // Throws std::invalid_argument with the names there are. A network that comes or goes is told at once.
    void choose(std::string_view service, std::string_view outcome);

    DeviceService& device() override;
    NetworkService& network() override;
    TrackingConsentService& trackingConsent() override;
    SocialService& social() override;
    AppleSignInService& appleSignIn() override;
    BillingService& billing() override;
    AdvertService& adverts() override;
    NotificationService& notifications() override;
    SystemService& system() override;
    PageService& page() override;
    void deliver() override { answers.deliver(); }

private:
    Outcomes outcomes;
    Answers answers;
    struct Services;
    std::unique_ptr<Services> services;
};

} // namespace olvara

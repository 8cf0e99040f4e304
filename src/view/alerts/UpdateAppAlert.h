#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// A new version of the game is out, or the server has news for the player.
//
// initObj: {type, notification: {title, message, button, url}}; the notification's texts are keys or the texts themselves
class UpdateAppAlert : public Alert {
public:
    static constexpr const char* FORCED_UPDATE = "forcedUpdate"; // the player can't go on without it
    static constexpr const char* RECOMMENDED_UPDATE = "recommendedUpdate";
    static constexpr const char* NOTIFICATION = "notification";

protected:
    void createChildren() override;

private:
    static void openStore();
    static void openLink(const std::string& address);
};

} // namespace olvara

#pragma once

#include "controller/GameBase.h"
#include "platform/value/Value.h"

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

namespace olvara::soak {

// A phone with the whole game but its pictures, or a page with the web edition. Its time runs as fast as the machine can.
class Phone {
public:
    // Writes the game's package and, for the server, the game data.
    static void furnish(const std::filesystem::path& folder);
    // Changes what the server does (docs/server.md).
    static void setServer(const std::filesystem::path& folder, std::string_view settings);

    static constexpr std::string_view kPage = "page"; // as a device
    Phone(const std::filesystem::path& folder, const std::string& server, std::string_view device = "android",
          std::string_view network = "on", std::string_view person = "100000000099");
    ~Phone();

    void turn();
    bool isReady() const { return ready; } // the player can play
    bool hasServersRecord() const { return fromServer; } // else the player began with the device's copy
    bool isStuck() const; // a message is on the screen
    void closeMessage();  // if there is one; some lead on

private:
    std::unique_ptr<Application> application;
    Ref<GameBase> base;
    bool ready = false, listens = false, fromServer = false;
};

} // namespace olvara::soak

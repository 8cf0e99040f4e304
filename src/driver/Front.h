#pragma once

#include "driver/ApplicationProcess.h"
#include "driver/Options.h"
#include "driver/SharedTime.h"
#include "platform/base/Hold.h"
#include "server/GameServer.h"

#include <iosfwd>
#include <memory>
#include <optional>

namespace olvara {

// The driver's own process: reads commands and has them carried out by the application, which it can kill and start again,
// or by the local game server. How the phone is held, its chosen services and its time outlive the application.
class Front {
public:
    explicit Front(Options options); // throws std::runtime_error

    // Answers each command with a line. True if all went well.
    bool run(std::istream& commands, std::ostream& answers);

private:
    void makeDataFolder();
    void startServer();
    Value answer(const std::string& command);
    Value startAgain(bool killed);
    void rememberPhone(const std::string& command); // for the next start

    Options options;
    Hold temporary; // the data folder where none was named
    std::optional<SharedTime> time;
    std::unique_ptr<GameServer> server; // none where the application plays with another one
    std::unique_ptr<ApplicationProcess> application;
};

} // namespace olvara

#include "Game.h"
#include "driver/ApplicationProcess.h"
#include "driver/Driver.h"
#include "driver/ServerDesk.h"
#include "driver/SharedTime.h"
#include "platform/value/Json.h"
#include "sampler/Sampler.h"

#include <csignal>
#include <iostream>

namespace {

using namespace olvara;

constexpr std::int64_t kFirstMoment = 1767225600000; // the first of January 2026; runs begin alike

// Runs the application in this process and answers commands until it is told to end.
int runInside(const Options& options) {
    SharedTime time(options.data / "time");
    ApplicationSettings settings;
    settings.surface = Surface::Kind::offscreen;
    settings.width = options.width;
    settings.height = options.height;
    settings.manualClock = true;
    settings.sound = false;
    settings.seed = options.seed;
    settings.package = options.content / "package";
    settings.storage = options.data / "game";
    settings.services = Value::object({{"opensAddresses", false}});
    Application application(settings);
    application.manualClock()->setUnixMilliseconds(time.unixMilliseconds());
    application.nativeStage().listen("enterFrame", [&](Event&) { time.set(application.clock().unixMilliseconds()); });

    const Ref<Program> program = options.program == "sampler" ? startSampler(application)
                                                              : startGame(application, {options.server, options.locale});
    Driver driver(application, program);
    for (std::string line; std::getline(std::cin, line);) {
        const bool ends = line == "end";
        if (ends)
            application.terminate();
        std::cout << encodeJson(ends ? Value::object({{"ok", true}}) : driver.run(line)) << std::endl;
        if (ends)
            break;
    }
    return 0;
}

// Reads commands, has them carried out by the application or the server, and answers each with a line. Gives 0 if all
// went well.
int runFront(Options options) {
    const bool ownData = options.data.empty();
    if (ownData) {
        std::string folder = (std::filesystem::temp_directory_path() / "olvara-drive-XXXXXX").string();
        if (!mkdtemp(folder.data()))
            throw std::runtime_error("can't make a folder for the run's data");
        options.data = folder;
    }
    std::filesystem::create_directories(options.data);
    SharedTime time(options.data / "time");
    if (time.unixMilliseconds() == 0)
        time.set(kFirstMoment);

    std::unique_ptr<GameServer> server;
    if (options.server.empty()) {
        server = std::make_unique<GameServer>(
            GameServer::Options{.port = 0, .assets = options.content / "remote", .data = options.data / "server"});
        server->clock().follow([&time] { return static_cast<double>(time.unixMilliseconds() / 1000); });
        options.server = server->address();
    }

    auto application = std::make_unique<ApplicationProcess>(options);
    const auto startAgain = [&] { application = std::make_unique<ApplicationProcess>(options); };
    const auto carryOut = [&](const std::string& line) -> std::string {
        if (line == "restart" || line == "kill") {
            line == "kill" ? application->kill() : application->end();
            startAgain();
            return R"({"ok":true})";
        }
        if (line.starts_with("server ") && server)
            return encodeJson(askServer(*server, line.substr(7)));
        return application->ask(line);
    };

    bool allWell = true;
    for (std::string line; std::getline(std::cin, line);) {
        if (line.empty() || line.starts_with("#"))
            continue;
        std::string answer;
        try {
            answer = carryOut(line);
        } catch (const std::exception& error) {
            answer = encodeJson(Value::object({{"ok", false}, {"error", error.what()}}));
        }
        allWell = decodeJson(answer)["ok"].toFlag() && allWell;
        std::cout << answer << std::endl;
    }
    application->end();
    application.reset();
    server.reset();
    if (ownData)
        std::filesystem::remove_all(options.data);
    return allWell ? 0 : 1;
}

} // namespace

int main(int count, char** words) {
    std::signal(SIGPIPE, SIG_IGN); // an application that is gone is told as an answer
    try {
        const Options options = Options::from(count, words);
        return options.inside ? runInside(options) : runFront(options);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}

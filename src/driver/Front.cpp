#include "driver/Front.h"

#include "driver/ServerDesk.h"
#include "platform/files/Files.h"
#include "platform/services/StandInServices.h"
#include "platform/value/Json.h"

#include <iostream>
#include <sstream>
#include <stdexcept>
#include <utility>

namespace olvara {

namespace {

constexpr std::int64_t kFirstMoment = 1767225600000; // the first of January 2026; runs begin alike
constexpr std::string_view kServerCommand = "server";

void writeJson(const std::filesystem::path& file, const Value& value) {
    const std::string text = encodeJson(value, 2);
    writeFile(file, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
}

} // namespace

Front::Front(Options wanted) : options(std::move(wanted)) {
    makeDataFolder();
    time.emplace(options.data / "time");
    if (time->unixMilliseconds() == 0)
        time->set(kFirstMoment);

    // The phone's settings lie with the run's data, where what "service" chooses is added.
    const auto phone = options.data / "phone.json";
    if (!options.phone.empty())
        writeJson(phone, readPhoneSettings(options.phone));
    else if (!std::filesystem::exists(phone))
        writeJson(phone, Value::object());
    options.phone = phone;

    if (options.server.empty())
        startServer();
    application = std::make_unique<ApplicationProcess>(options);
}

void Front::makeDataFolder() {
    if (options.data.empty()) {
        std::string folder = (std::filesystem::temp_directory_path() / "olvara-drive-XXXXXX").string();
        if (!mkdtemp(folder.data()))
            throw std::runtime_error("can't make a folder for the run's data");
        options.data = folder;
        temporary = Hold([folder] {
            std::error_code ignored;
            std::filesystem::remove_all(folder, ignored);
        });
    }
    std::filesystem::create_directories(options.data);
}

void Front::startServer() {
    server =
        std::make_unique<GameServer>(GameServer::Options{.port = 0, .assets = options.content / "remote", .data = options.data / "server"});
    server->clock().follow([this] { return static_cast<double>(time->unixMilliseconds() / 1000); });
    options.server = server->address();
}

bool Front::run(std::istream& commands, std::ostream& answers) {
    bool allWell = true;
    for (std::string line; std::getline(commands, line);) {
        if (line.empty() || line.starts_with("#"))
            continue;
        Value said;
        try {
            said = answer(line);
        } catch (const std::exception& error) {
            said = Value::object({{"ok", false}, {"error", error.what()}});
        }
        allWell = said["ok"].toFlag() && allWell;
        answers << encodeJson(said) << std::endl;
    }
    application->end();
    return allWell;
}

Value Front::answer(const std::string& command) {
    if (command == "restart" || command == "kill")
        return startAgain(command == "kill");
    if (command == kServerCommand || command.starts_with(std::string(kServerCommand) + " ")) {
        if (!server)
            throw std::runtime_error("the game plays with the server at " + options.server + ", not with the driver's own");
        return askServer(*server, command.substr(kServerCommand.size()));
    }
    Value said = decodeJson(application->ask(command));
    if (said["ok"].toFlag())
        rememberPhone(command);
    return said;
}

Value Front::startAgain(bool killed) {
    killed ? application->kill() : application->end();
    application = std::make_unique<ApplicationProcess>(options);
    return Value::object({{"ok", true}});
}

void Front::rememberPhone(const std::string& command) {
    std::istringstream words(command);
    std::string verb, service, outcome;
    if (command == "turn")
        std::swap(options.screen.width, options.screen.height);
    if (!(words >> verb >> service >> outcome) || verb != "service")
        return;
    Value phone = readPhoneSettings(options.phone);
    phone.set(service, outcome);
    writeJson(options.phone, phone);
}

} // namespace olvara

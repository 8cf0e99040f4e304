#include "driver/ApplicationProcess.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <stdexcept>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

extern char** environ;

namespace olvara {

namespace {
constexpr const char* kWell = "ended well";
}

ApplicationProcess::ApplicationProcess(const Options& options) {
    int toChild[2], fromChild[2];
    if (pipe2(toChild, O_CLOEXEC) != 0 || pipe2(fromChild, O_CLOEXEC) != 0)
        throw std::runtime_error("can't talk to an application");

    std::vector<std::string> words = options.words();
    words.insert(words.begin(), "drive");
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, toChild[0], STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&actions, fromChild[1], STDOUT_FILENO);
    const int failed = posix_spawn(&process, "/proc/self/exe", &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    close(toChild[0]);
    close(fromChild[1]);
    commands = fdopen(toChild[1], "w");
    answers = fdopen(fromChild[0], "r");
    if (failed != 0)
        throw std::runtime_error("the application can't be started");
}

ApplicationProcess::~ApplicationProcess() {
    kill();
    if (commands)
        std::fclose(commands);
    std::fclose(answers);
}

std::string ApplicationProcess::ask(const std::string& command) {
    if (process == 0)
        throw std::runtime_error("the application has ended; start it with restart");
    std::fputs((command + "\n").c_str(), commands);
    std::fflush(commands);

    std::string answer;
    for (int letter = std::fgetc(answers); letter != '\n'; letter = std::fgetc(answers)) {
        if (letter == EOF)
            throw std::runtime_error("the application " + wait());
        answer += static_cast<char>(letter);
    }
    return answer;
}

void ApplicationProcess::end() {
    if (process == 0)
        return;
    std::fclose(std::exchange(commands, nullptr)); // nothing more to do
    const std::string how = wait();
    if (how != kWell)
        throw std::runtime_error("the application " + how);
}

void ApplicationProcess::kill() {
    if (process == 0)
        return;
    ::kill(process, SIGKILL);
    wait();
}

std::string ApplicationProcess::wait() {
    int status = 0;
    waitpid(process, &status, 0);
    process = 0;
    if (WIFSIGNALED(status))
        return "was ended by signal " + std::to_string(WTERMSIG(status));
    return WEXITSTATUS(status) == 0 ? kWell : "ended with code " + std::to_string(WEXITSTATUS(status));
}

} // namespace olvara

#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "tests/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace olvara {
namespace {

namespace fs = std::filesystem;

class FolderTest : public ::testing::Test {
protected:
    void SetUp() override {
        sendLogTo([this](std::string_view line) { log += std::string(line) + "\n"; });
    }
    void TearDown() override { sendLogTo({}); }

    TemporaryFolder temporary;
    std::string log;
};

bool becomesEmpty(const fs::path& folder) {
    for (int attempts = 0; attempts < 500 && !fs::is_empty(folder); ++attempts)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    return fs::is_empty(folder);
}

TEST_F(FolderTest, ReadsBackWhatWasWrittenInAnySubfolder) {
    Folder folder(temporary.path);
    EXPECT_TRUE(folder.write("backgrounds/back2.jpg", Bytes{1, 2, 3}));
    EXPECT_TRUE(folder.write("backgrounds/back2.jpg", Bytes{4}));
    EXPECT_TRUE(folder.write("backgrounds/back10.jpg", Bytes{}));
    EXPECT_EQ(folder.read("backgrounds/back2.jpg"), Bytes{4});
    EXPECT_EQ(folder.read("backgrounds/back10.jpg"), Bytes{});
    EXPECT_EQ(folder.list("backgrounds"), (std::vector<std::string>{"back10.jpg", "back2.jpg"}));
    EXPECT_EQ(folder.list(), std::vector<std::string>{"backgrounds"});

    EXPECT_TRUE(folder.rename("backgrounds/back2.jpg", "old/back.jpg"));
    EXPECT_FALSE(folder.exists("backgrounds/back2.jpg"));
    EXPECT_EQ(folder.read("old/back.jpg"), Bytes{4});
    EXPECT_EQ(folder.read("old"), std::nullopt);
    EXPECT_EQ(folder.read("missing"), std::nullopt);
    EXPECT_EQ(log, "");
}

TEST_F(FolderTest, NoPathLeadsOut) {
    fs::create_directory(temporary.path / "inside");
    Folder folder(temporary.path / "inside");
    const Bytes secret{1};
    Folder(temporary.path).write("secret", secret);
    const std::string absolute = temporary.path / "secret";
    for (const std::string& path : {std::string("../secret"), std::string("a/../../secret"), absolute}) {
        EXPECT_FALSE(folder.exists(path)) << path;
        EXPECT_EQ(folder.read(path), std::nullopt) << path;
        EXPECT_FALSE(folder.write(path, Bytes{2})) << path;
        EXPECT_FALSE(folder.rename(path, "mine")) << path;
        EXPECT_TRUE(folder.list(path).empty()) << path;
        EXPECT_THROW(folder.full(path), std::invalid_argument) << path;
        folder.remove(path);
    }
    EXPECT_EQ(Folder(temporary.path).read("secret"), secret);
}

TEST_F(FolderTest, AFailedChangeIsToldAndLosesNothing) {
    Folder folder(temporary.path);
    folder.write("taken/file", Bytes{1});
    EXPECT_FALSE(folder.write("taken", Bytes{2}));
    EXPECT_FALSE(folder.write("taken/file/below", Bytes{2}));
    EXPECT_FALSE(folder.rename("missing", "found"));

    Folder package(temporary.path, false);
    EXPECT_FALSE(package.write("taken/file", Bytes{2}));
    package.remove("taken");
    EXPECT_EQ(package.read("taken/file"), Bytes{1});
    EXPECT_EQ(std::ranges::count(log, '\n'), 5);
    EXPECT_EQ(std::distance(fs::directory_iterator(temporary.path), {}), 1); // no side file is left
}

TEST_F(FolderTest, ARemovedFolderIsGoneAtOnceAndItsDiskSpaceSoon) {
    Folder folder(temporary.path);
    for (int i = 0; i < 50; ++i)
        folder.write("cache/part" + std::to_string(i % 5) + "/file" + std::to_string(i), Bytes{1});
    folder.remove("cache");
    EXPECT_FALSE(folder.exists("cache"));
    folder.write("cache/new", Bytes{2});
    EXPECT_EQ(folder.list("cache"), std::vector<std::string>{"new"});

    folder.remove(""); // everything
    EXPECT_TRUE(folder.list().empty());
    EXPECT_TRUE(becomesEmpty(temporary.path));
    folder.remove("missing");
    EXPECT_EQ(log, "");
}

TEST_F(FolderTest, TheNextStartDeletesWhatTheLastOneLeft) {
    fs::create_directories(temporary.path / ".removed-1" / "cache");
    Folder folder(temporary.path);
    EXPECT_TRUE(folder.list().empty());
    EXPECT_TRUE(becomesEmpty(temporary.path));
}

TEST_F(FolderTest, AKillWhileWritingLeavesTheOldOrTheNewFileWhole) {
    Folder folder(temporary.path);
    folder.write("state", Bytes(1 << 20, 0));
    for (int round = 0; round < 20; ++round) {
        const pid_t writer = fork();
        if (writer == 0)
            for (std::uint8_t content = 1;; ++content)
                folder.write("state", Bytes(1 << 20, content));
        std::this_thread::sleep_for(std::chrono::milliseconds(3 + round));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);

        const Bytes state = folder.read("state").value_or(Bytes());
        ASSERT_EQ(state.size(), std::size_t{1} << 20);
        EXPECT_EQ(std::ranges::count(state, state[0]), 1 << 20);
    }
}

} // namespace
} // namespace olvara

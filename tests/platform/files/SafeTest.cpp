#include "platform/files/Safe.h"
#include "platform/base/Log.h"
#include "tests/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <fstream>

namespace olvara {
namespace {

class SafeTest : public ::testing::Test {
protected:
    void SetUp() override {
        sendLogTo([this](std::string_view) { ++logLines; });
    }
    void TearDown() override { sendLogTo({}); }

    TemporaryFolder temporary;
    std::string keyFile = temporary.path / "keys" / "key";
    int logLines = 0;
};

TEST_F(SafeTest, RestoresWhatItProtectedAlsoAfterARestart) {
    const Value stored = Safe(keyFile).protect("pässword");
    ASSERT_EQ(stored.type(), Value::Type::bytes);
    const std::string bytes(stored.toBytes().begin(), stored.toBytes().end());
    EXPECT_EQ(bytes.find("ssword"), std::string::npos);
    EXPECT_NE(stored, Safe(keyFile).protect("pässword"));

    EXPECT_EQ(Safe(keyFile).restore(stored), "pässword");
    EXPECT_EQ(Safe(keyFile).restore(Safe(keyFile).protect("")), "");
    EXPECT_EQ(Safe(keyFile).restore("plain"), "plain");
    EXPECT_EQ(Safe(keyFile).restore({}), "");
    EXPECT_EQ(logLines, 0);
    EXPECT_EQ(std::filesystem::status(keyFile).permissions(), std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST_F(SafeTest, ChangedBytesAndAnotherKeyGiveNothing) {
    const Safe safe(keyFile);
    Bytes changed = safe.protect("password").toBytes();
    changed.back() ^= 1;
    EXPECT_EQ(safe.restore(changed), "");
    EXPECT_EQ(safe.restore(Bytes{1, 2}), "");
    EXPECT_EQ(Safe(keyFile + "2").restore(safe.protect("password")), "");
    EXPECT_EQ(logLines, 3);
}

TEST_F(SafeTest, KeepsADamagedKeyAside) {
    const Value stored = Safe(keyFile).protect("password");
    std::ofstream(keyFile) << "short";
    const Safe safe(keyFile);
    EXPECT_EQ(safe.restore(stored), "");
    EXPECT_EQ(Safe(keyFile).restore(safe.protect("new")), "new");
    EXPECT_TRUE(std::filesystem::exists(keyFile + ".unreadable"));
}

} // namespace
} // namespace olvara

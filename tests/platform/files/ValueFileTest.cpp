#include "platform/files/ValueFile.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/value/Amf3.h"
#include "tests/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

class ValueFileTest : public ::testing::Test {
protected:
    void SetUp() override {
        sendLogTo([this](std::string_view line) { log.emplace_back(line); });
    }
    void TearDown() override { sendLogTo({}); }

    TemporaryFolder temporary;
    const std::filesystem::path path = temporary.path / "state";
    const Value state = Value::object({{"coins", 50}, {"levels", Value::list({1, {}, 3})}});
    std::vector<std::string> log;
};

TEST_F(ValueFileTest, ReadsWhatWasWritten) {
    EXPECT_TRUE(ValueFile(path).read().isAbsent());
    ValueFile(path).write(encodeAmf3(state));
    EXPECT_EQ(ValueFile(path).read(), state);
    EXPECT_TRUE(log.empty());
}

TEST_F(ValueFileTest, KeepsAnUnreadableFileBesideTheNewOne) {
    const Bytes foreign{'f', 'o', 'r', 'e', 'i', 'g', 'n'};
    writeFile(path, foreign);
    ValueFile file(path);
    EXPECT_TRUE(file.read().isAbsent());
    ASSERT_EQ(log.size(), 1u);
    EXPECT_TRUE(log[0].starts_with("Cannot read from file: ")) << log[0];

    file.write(encodeAmf3(state));
    file.write(encodeAmf3(state));
    EXPECT_EQ(ValueFile(path).read(), state);
    EXPECT_EQ(readFile(path.string() + ".unreadable"), foreign);
}

} // namespace
} // namespace olvara

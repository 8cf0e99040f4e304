#include "platform/files/Compression.h"
#include "tests/platform/Zip.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

Bytes bytesOf(std::string_view text) { return {text.begin(), text.end()}; }

TEST(Compression, InflatesWhatWasDeflated) {
    const Bytes data = bytesOf(std::string(300000, 'a') + "end");
    EXPECT_EQ(inflate(deflate(data)), data);
    EXPECT_EQ(inflate(deflate({})), Bytes());
}

TEST(Compression, RefusesDamagedAndExcessiveData) {
    const Bytes data = bytesOf("a short text, a short text, a short text");
    const Bytes packed = deflate(data);
    for (std::size_t length = 0; length < packed.size(); ++length)
        EXPECT_THROW(inflate(std::span(packed).first(length)), DecodeError) << length;
    Bytes damaged = packed;
    damaged.back() ^= 1;
    EXPECT_THROW(inflate(damaged), DecodeError);
    EXPECT_THROW(inflate(packed, data.size() - 1), DecodeError);
    EXPECT_EQ(inflate(packed, data.size()), data);
}

TEST(Compression, UnzipsFilesByName) {
    const std::string text(100000, 'x');
    const Bytes archive = zipOf({{"clip.json", "{}"}, {"pictures/", ""}, {"pictures/fish.png", text}, {"../outside", "harmless"}});
    const auto files = unzip(archive);
    EXPECT_EQ(files.size(), 3u);
    EXPECT_EQ(files.at("clip.json"), bytesOf("{}"));
    EXPECT_EQ(files.at("pictures/fish.png"), bytesOf(text));
    EXPECT_EQ(files.at("../outside"), bytesOf("harmless"));
}

TEST(Compression, RefusesDamagedAndExcessiveArchives) {
    const Bytes archive = zipOf({{"a", std::string(5000, 'x')}, {"b", std::string(5000, 'y')}});
    EXPECT_THROW(unzip({}), DecodeError);
    EXPECT_THROW(unzip(bytesOf("no archive")), DecodeError);
    EXPECT_THROW(unzip(std::span(archive).first(archive.size() / 2)), DecodeError);
    EXPECT_THROW(unzip(archive, 9999), DecodeError);
    Bytes damaged = archive;
    damaged[40] ^= 0xff; // within the packed bytes of "a"
    EXPECT_THROW(unzip(damaged), DecodeError);
}

} // namespace
} // namespace olvara

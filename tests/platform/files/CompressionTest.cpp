#include "platform/files/Compression.h"

#include <gtest/gtest.h>

#include <zip.h>

namespace olvara {
namespace {

Bytes bytesOf(std::string_view text) { return {text.begin(), text.end()}; }

Bytes zipOf(const std::vector<std::pair<std::string, std::string>>& files) {
    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    zip_source_keep(target);
    zip_t* archive = zip_open_from_source(target, ZIP_TRUNCATE, nullptr);
    for (const auto& [name, text] : files) {
        if (name.ends_with('/'))
            zip_dir_add(archive, name.c_str(), 0);
        else
            zip_file_add(archive, name.c_str(), zip_source_buffer(archive, text.data(), text.size(), 0), 0);
    }
    zip_close(archive);

    zip_stat_t about;
    zip_source_stat(target, &about);
    Bytes data(about.size);
    zip_source_open(target);
    zip_source_read(target, data.data(), data.size());
    zip_source_close(target);
    zip_source_free(target);
    return data;
}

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

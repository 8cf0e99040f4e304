#include "platform/files/Compression.h"

#include <memory>
#include <zip.h>
#include <zlib.h>

namespace olvara {

namespace {

constexpr std::size_t kBlock = 1u << 16;

// What has been unpacked so far. It grows with the data that is really there, whatever sizes the file claims.
class Unpacked {
public:
    explicit Unpacked(std::size_t most) : most(most) {}

    std::span<std::uint8_t> nextBlock() {
        data.resize(used + kBlock);
        return std::span(data).subspan(used);
    }
    void take(std::size_t bytes) {
        used += bytes;
        if (used > most)
            throw DecodeError("Compressed data unpacks to more than " + std::to_string(most) + " bytes");
    }
    Bytes result() {
        data.resize(used);
        return std::move(data);
    }

private:
    Bytes data;
    std::size_t used = 0;
    const std::size_t most;
};

std::string textOf(zip_error_t& error) {
    std::string text = zip_error_strerror(&error);
    zip_error_fini(&error);
    return text;
}

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;
using ArchivedFile = std::unique_ptr<zip_file_t, decltype(&zip_fclose)>;

Archive openArchive(std::span<const std::uint8_t> data) {
    if (data.empty())
        throw DecodeError("Zip archive: the file is empty");
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = zip_source_buffer_create(data.data(), data.size(), 0, &error);
    zip_t* archive = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (!archive) {
        zip_source_free(source);
        throw DecodeError("Zip archive: " + textOf(error));
    }
    return {archive, zip_discard};
}

Bytes readArchived(zip_t* archive, zip_uint64_t index, const std::string& name, std::size_t most) {
    const ArchivedFile file(zip_fopen_index(archive, index, 0), zip_fclose);
    if (!file)
        throw DecodeError("Zip archive, " + name + ": " + zip_strerror(archive));
    Unpacked unpacked(most);
    while (true) {
        const auto block = unpacked.nextBlock();
        const zip_int64_t bytes = zip_fread(file.get(), block.data(), block.size());
        if (bytes < 0)
            throw DecodeError("Zip archive, " + name + ": " + zip_file_strerror(file.get()));
        if (bytes == 0)
            return unpacked.result();
        unpacked.take(static_cast<std::size_t>(bytes));
    }
}

} // namespace

Bytes deflate(std::span<const std::uint8_t> data) {
    uLongf length = compressBound(data.size());
    Bytes packed(length);
    if (compress2(packed.data(), &length, data.data(), data.size(), Z_DEFAULT_COMPRESSION) != Z_OK)
        throw std::bad_alloc();
    packed.resize(length);
    return packed;
}

Bytes inflate(std::span<const std::uint8_t> data, std::size_t most) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK)
        throw std::bad_alloc();
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> ended(&stream, inflateEnd);

    Unpacked unpacked(most);
    stream.next_in = const_cast<Bytef*>(data.data());
    stream.avail_in = static_cast<uInt>(data.size());
    while (true) {
        const auto block = unpacked.nextBlock();
        stream.next_out = block.data();
        stream.avail_out = static_cast<uInt>(block.size());
        const int state = ::inflate(&stream, Z_NO_FLUSH);
        unpacked.take(block.size() - stream.avail_out);
        if (state == Z_STREAM_END)
            return unpacked.result();
        if (state != Z_OK)
            throw DecodeError("Compressed data: " + std::string(stream.msg ? stream.msg : "it ends too early"));
    }
}

std::map<std::string, Bytes> unzip(std::span<const std::uint8_t> archive, std::size_t most) {
    const Archive opened = openArchive(archive);
    std::map<std::string, Bytes> files;
    const zip_int64_t count = zip_get_num_entries(opened.get(), 0);
    for (zip_int64_t i = 0; i < count; ++i) {
        const auto index = static_cast<zip_uint64_t>(i);
        const char* name = zip_get_name(opened.get(), index, 0);
        if (!name)
            throw DecodeError("Zip archive: " + std::string(zip_strerror(opened.get())));
        if (std::string_view(name).ends_with('/'))
            continue; // a folder
        Bytes data = readArchived(opened.get(), index, name, most);
        most -= data.size();
        files[name] = std::move(data);
    }
    return files;
}

} // namespace olvara

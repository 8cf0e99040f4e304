#include "platform/sound/Mp3.h"

#include "platform/value/DecodeError.h"

#include <algorithm>
#include <cstdio>
#include <mpg123.h>
#include <stdexcept>

namespace olvara {

namespace {

// The library reads the file through these as if it lay on a disk.
struct MemoryFile {
    const Bytes& bytes;
    std::size_t at = 0;
};

mpg123_ssize_t readFrom(void* source, void* into, std::size_t count) {
    auto& file = *static_cast<MemoryFile*>(source);
    count = std::min(count, file.bytes.size() - file.at);
    std::copy_n(file.bytes.begin() + static_cast<std::ptrdiff_t>(file.at), count, static_cast<std::uint8_t*>(into));
    file.at += count;
    return static_cast<mpg123_ssize_t>(count);
}

off_t seekIn(void* source, off_t offset, int whence) {
    auto& file = *static_cast<MemoryFile*>(source);
    const auto size = static_cast<off_t>(file.bytes.size());
    const off_t base = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? static_cast<off_t>(file.at) : size;
    file.at = static_cast<std::size_t>(std::clamp<off_t>(base + offset, 0, size));
    return static_cast<off_t>(file.at);
}

off_t samplesIn(double milliseconds) { return static_cast<off_t>(milliseconds * kSamplesPerSecond / 1000); }

} // namespace

struct Mp3Reader::Decoder {
    explicit Decoder(const Bytes& bytes) : file{bytes}, handle(mpg123_new(nullptr, nullptr)) {
        if (!handle)
            throw std::runtime_error("The MP3 decoder can't start");
        mpg123_param(handle, MPG123_ADD_FLAGS, MPG123_QUIET, 0);
        mpg123_param(handle, MPG123_FORCE_RATE, kSamplesPerSecond, 0);
        mpg123_format_none(handle);
        mpg123_format(handle, kSamplesPerSecond, MPG123_STEREO, MPG123_ENC_FLOAT_32);
        mpg123_replace_reader_handle(handle, readFrom, seekIn, nullptr);
        mpg123_open_handle(handle, &file);
    }
    ~Decoder() { mpg123_delete(handle); }
    Decoder(const Decoder&) = delete;
    Decoder& operator=(const Decoder&) = delete;

    MemoryFile file;
    mpg123_handle* handle;
};

Mp3::Mp3(Bytes bytes) : file(std::move(bytes)) {
    const Mp3Reader::Decoder decoder(file);
    const off_t samples = mpg123_scan(decoder.handle) == MPG123_OK ? mpg123_length(decoder.handle) : 0;
    if (samples <= 0)
        throw DecodeError("This is no MP3 file");
    length = samples * 1000.0 / kSamplesPerSecond;

    off_t* places = nullptr;
    off_t step = 1;
    std::size_t count = 0;
    if (mpg123_index(decoder.handle, &places, &step, &count) == MPG123_OK)
        framePlaces.assign(places, places + count);
    framesPerPlace = step;
}

Mp3Reader::Mp3Reader(std::shared_ptr<const Mp3> source) : mp3(std::move(source)), decoder(std::make_unique<Decoder>(mp3->file)) {
    std::vector<off_t> places(mp3->framePlaces.begin(), mp3->framePlaces.end());
    mpg123_set_index(decoder->handle, places.data(), mp3->framesPerPlace, places.size());
}

Mp3Reader::~Mp3Reader() = default;

void Mp3Reader::seek(double milliseconds) { mpg123_seek(decoder->handle, samplesIn(milliseconds), SEEK_SET); }

std::size_t Mp3Reader::read(std::span<float> samples) {
    std::size_t filled = 0;
    while (filled < samples.size()) {
        std::size_t bytes = 0;
        const int result = mpg123_read(decoder->handle, samples.data() + filled, (samples.size() - filled) * sizeof(float), &bytes);
        filled += bytes / sizeof(float);
        if (result != MPG123_OK && result != MPG123_NEW_FORMAT)
            break;
    }
    return filled;
}

} // namespace olvara

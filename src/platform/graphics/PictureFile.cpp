#include "platform/graphics/PictureFile.h"

#include "platform/value/DecodeError.h"

#include <lz4.h>

#include <algorithm>
#include <fstream>
#include <functional>
#include <sstream>

namespace olvara {

namespace {

constexpr std::string_view kBeginning = "OlvaraPictures1\n";
constexpr int kLongestSide = 4096; // pixels

} // namespace

bool PictureFile::isOne(std::span<const std::uint8_t> file) {
    return file.size() >= kBeginning.size() && std::equal(kBeginning.begin(), kBeginning.end(), file.begin());
}

std::size_t PictureFile::startIn(std::span<const std::uint8_t> archive) {
    return static_cast<std::size_t>(std::ranges::search(archive, kBeginning).begin() - archive.begin());
}

PictureFile::PictureFile(const std::filesystem::path& path, std::size_t start)
    : PictureFile(std::make_unique<std::ifstream>(path, std::ios::binary), start) {}

PictureFile::PictureFile(const Bytes& content)
    : PictureFile(std::make_unique<std::istringstream>(std::string(content.begin(), content.end())), 0) {}

PictureFile::PictureFile(std::unique_ptr<std::istream> file, std::size_t start) : content(std::move(file)), start(start) {
    content->seekg(0, std::ios::end);
    const auto end = static_cast<std::size_t>(std::max<std::streamoff>(0, content->tellg()));
    size = end - std::min(end, start);
}

PictureFile::~PictureFile() = default;

bool PictureFile::holds(const PackedPicture& picture) const {
    const auto canBeShown = [](int side) { return side > 0 && side <= kLongestSide; };
    const std::size_t left = size - std::min(size, picture.at);
    return canBeShown(picture.width) && canBeShown(picture.height) && picture.reducedLength <= left &&
           picture.length <= left - picture.reducedLength;
}

void PictureFile::read(const PackedPicture& picture, bool isReduced, Buffers& buffers) const {
    const auto side = [isReduced](int whole) { return (isReduced ? PackedPicture::reduced(whole) : whole) + 2 * kBorder; };
    const std::size_t length = isReduced ? picture.reducedLength : picture.length;
    const std::size_t row = 4 * static_cast<std::size_t>(side(picture.width)), whole = row * side(picture.height);
    buffers.packed.resize(std::max(buffers.packed.size(), length));
    buffers.pixels.resize(std::max(buffers.pixels.size(), whole));

    char* const packed = reinterpret_cast<char*>(buffers.packed.data());
    content->clear();
    content->seekg(static_cast<std::streamoff>(start + picture.at + (isReduced ? 0 : picture.reducedLength)));
    content->read(packed, static_cast<std::streamsize>(length));
    const int unpacked = LZ4_decompress_safe(packed, reinterpret_cast<char*>(buffers.pixels.data()), static_cast<int>(length),
                                             static_cast<int>(whole));
    if (!*content || unpacked != static_cast<int>(whole))
        throw DecodeError("is damaged");

    // Each row says how it differs from the one above.
    std::uint8_t* const pixels = buffers.pixels.data();
    for (std::size_t above = 0; above + row < whole; above += row)
        std::transform(pixels + above, pixels + above + row, pixels + above + row, pixels + above + row, std::plus<std::uint8_t>());
}

} // namespace olvara

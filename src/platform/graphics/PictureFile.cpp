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

Ref<Picture> PictureFile::read(const PackedPicture& picture, bool isReduced) const {
    Bytes packed(isReduced ? picture.reducedLength : picture.length);
    content->clear();
    content->seekg(static_cast<std::streamoff>(start + picture.at + (isReduced ? 0 : picture.reducedLength)));
    content->read(reinterpret_cast<char*>(packed.data()), static_cast<std::streamsize>(packed.size()));

    const auto side = [isReduced](int whole) { return (isReduced ? PackedPicture::reduced(whole) : whole) + 2 * kBorder; };
    const auto unpacked = make<Picture>(side(picture.width), side(picture.height));
    Bytes& pixels = unpacked->pixels;
    const int length = LZ4_decompress_safe(reinterpret_cast<const char*>(packed.data()), reinterpret_cast<char*>(pixels.data()),
                                           static_cast<int>(packed.size()), static_cast<int>(pixels.size()));
    if (!*content || length != static_cast<int>(pixels.size()))
        throw DecodeError("is damaged");

    // Each row says how it differs from the one above.
    const std::ptrdiff_t row = 4 * unpacked->width;
    for (auto above = pixels.begin(); above + row != pixels.end(); above += row)
        std::transform(above, above + row, above + row, above + row, std::plus<std::uint8_t>());
    return unpacked;
}

} // namespace olvara

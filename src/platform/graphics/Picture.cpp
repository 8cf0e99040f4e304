#include "platform/graphics/DecodedPicture.h"

#include "platform/value/DecodeError.h"

#include <png.h>
#include <turbojpeg.h>

#include <algorithm>
#include <memory>
#include <string>

namespace olvara {

namespace {

constexpr int kLongestSide = 16384;                    // pixels; graphics cards take no more
constexpr std::int64_t kLargestArea = 2 * 4096 * 4096; // pixels, twice the largest atlas: a small file can fill the memory

std::uint8_t multiplied(int colour, int alpha) { return static_cast<std::uint8_t>((colour * alpha + 127) / 255); }

std::uint8_t divided(int colour, int alpha) {
    return static_cast<std::uint8_t>(alpha == 0 ? 0 : std::min(255, (colour * 255 + alpha / 2) / alpha));
}

template <class Change> void changeColours(Bytes& pixels, Change change) {
    for (std::size_t i = 0; i + 3 < pixels.size(); i += 4)
        for (std::size_t colour = i; colour < i + 3; ++colour)
            pixels[colour] = change(pixels[colour], pixels[i + 3]);
}

Ref<DecodedPicture> blankPicture(std::string_view format, std::int64_t width, std::int64_t height) {
    if (width < 1 || height < 1 || width > kLongestSide || height > kLongestSide || width * height > kLargestArea)
        throw DecodeError(std::string(format) + " picture: a size of " + std::to_string(width) + " by " + std::to_string(height) +
                          " can't be shown");
    return make<DecodedPicture>(static_cast<int>(width), static_cast<int>(height));
}

Ref<DecodedPicture> decodePng(std::span<const std::uint8_t> file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    const std::unique_ptr<png_image, void (*)(png_image*)> cleaner(&image, png_image_free);
    const auto check = [&](int succeeded) {
        if (!succeeded)
            throw DecodeError("PNG picture: " + std::string(image.message));
    };

    check(png_image_begin_read_from_memory(&image, file.data(), file.size()));
    image.format = PNG_FORMAT_RGBA;
    const Ref<DecodedPicture> picture = blankPicture("PNG", image.width, image.height);
    check(png_image_finish_read(&image, nullptr, picture->pixels.data(), 0, nullptr));
    changeColours(picture->pixels, multiplied);
    return picture;
}

using JpegHandle = std::unique_ptr<void, int (*)(tjhandle)>;

Ref<DecodedPicture> decodeJpeg(std::span<const std::uint8_t> file) {
    const JpegHandle jpeg(tjInitDecompress(), tjDestroy);
    const auto check = [&](int result) {
        if (result != 0)
            throw DecodeError("JPEG picture: " + std::string(tjGetErrorStr2(jpeg.get())));
    };

    int width = 0, height = 0, sampling = 0, colours = 0;
    const auto length = static_cast<unsigned long>(file.size());
    check(tjDecompressHeader3(jpeg.get(), file.data(), length, &width, &height, &sampling, &colours));
    const Ref<DecodedPicture> picture = blankPicture("JPEG", width, height);
    check(tjDecompress2(jpeg.get(), file.data(), length, picture->pixels.data(), width, 0, height, TJPF_RGBA, 0));
    return picture;
}

bool startsWith(std::span<const std::uint8_t> file, std::initializer_list<std::uint8_t> start) {
    return file.size() >= start.size() && std::equal(start.begin(), start.end(), file.begin());
}

} // namespace

Ref<Picture> decodePicture(std::span<const std::uint8_t> file) {
    const bool isPng = startsWith(file, {0x89, 'P', 'N', 'G'});
    if (!isPng && !startsWith(file, {0xFF, 0xD8}))
        throw DecodeError("picture: neither PNG nor JPEG");
    const Ref<DecodedPicture> picture = isPng ? decodePng(file) : decodeJpeg(file);
    picture->file.assign(file.begin(), file.end());
    return picture;
}

Ref<Picture> halfSize(const Picture& picture) {
    const auto half = make<Picture>(std::max(1, picture.width / 2), std::max(1, picture.height / 2));
    const std::size_t row = static_cast<std::size_t>(picture.width) * 4;
    const std::size_t across = picture.width > 1 ? 4 : 0, down = picture.height > 1 ? row : 0; // to the neighbours
    for (int y = 0; y < half->height; ++y)
        for (int x = 0; x < half->width; ++x)
            for (std::size_t part = 0; part < 4; ++part) {
                const std::uint8_t* const from = &picture.pixels[2 * (y * row + 4 * static_cast<std::size_t>(x)) + part];
                half->pixels[4 * (static_cast<std::size_t>(y) * half->width + x) + part] =
                    static_cast<std::uint8_t>((from[0] + from[across] + from[down] + from[across + down] + 2) / 4);
            }
    return half;
}

Bytes encodePng(const Picture& picture) {
    Bytes plain = picture.pixels;
    changeColours(plain, divided);

    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(picture.width);
    image.height = static_cast<png_uint_32>(picture.height);
    image.format = PNG_FORMAT_RGBA;
    png_alloc_size_t length = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes file(length);
    if (!png_image_write_to_memory(&image, file.data(), &length, 0, plain.data(), 0, nullptr))
        throw std::runtime_error("PNG picture: " + std::string(image.message));
    file.resize(length);
    return file;
}

Bytes encodeJpeg(const Picture& picture, int quality) {
    const JpegHandle jpeg(tjInitCompress(), tjDestroy);
    unsigned char* written = nullptr;
    unsigned long length = 0;
    const int result = tjCompress2(jpeg.get(), picture.pixels.data(), picture.width, 0, picture.height, TJPF_RGBA, &written, &length,
                                   TJSAMP_420, std::clamp(quality, 1, 100), 0);
    const std::unique_ptr<unsigned char, void (*)(unsigned char*)> buffer(written, tjFree);
    if (result != 0)
        throw std::runtime_error("JPEG picture: " + std::string(tjGetErrorStr2(jpeg.get())));
    return Bytes(written, written + length);
}

} // namespace olvara

#include "platform/graphics/DecodedPicture.h"

#include "platform/value/DecodeError.h"

#include <gmock/gmock.h>

namespace olvara {
namespace {

using testing::HasSubstr;

Ref<Picture> pictureOf(int width, int height, Bytes pixels) {
    const Ref<Picture> picture = make<Picture>(width, height);
    picture->pixels = std::move(pixels);
    return picture;
}

TEST(Picture, PngKeepsPixelsWithTheirAlpha) {
    const Ref<Picture> drawn = pictureOf(2, 2, {255, 0, 0, 255, 100, 50, 0, 128, 0, 0, 0, 0, 1, 2, 3, 255});

    const Ref<Picture> read = decodePicture(encodePng(*drawn));

    EXPECT_EQ(read->width, 2);
    EXPECT_EQ(read->height, 2);
    EXPECT_EQ(read->pixels, drawn->pixels);
}

TEST(Picture, JpegComesBackNearlyTheSame) {
    const Ref<Picture> drawn = make<Picture>(16, 8);
    for (std::size_t i = 0; i < drawn->pixels.size(); i += 4) {
        drawn->pixels[i] = 200;
        drawn->pixels[i + 3] = 255;
    }

    const Ref<Picture> read = decodePicture(encodeJpeg(*drawn, 95));

    EXPECT_EQ(read->width, 16);
    EXPECT_EQ(read->height, 8);
    EXPECT_NEAR(read->pixels[0], 200, 4);
    EXPECT_NEAR(read->pixels[1], 0, 4);
    EXPECT_EQ(read->pixels[3], 255);
}

TEST(Picture, HalfItsSizeIsTheMeanOfItsPixels) {
    Picture picture(5, 3); // the last column and row have no partners
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 5; ++x)
            picture.pixels[4 * static_cast<std::size_t>(5 * y + x)] = static_cast<std::uint8_t>(100 * y + 10 * x);
    const auto half = halfSize(picture);
    ASSERT_EQ(half->width, 2);
    ASSERT_EQ(half->height, 1);
    EXPECT_EQ(half->pixels[0], 55); // of 0, 10, 100 and 110
    EXPECT_EQ(half->pixels[4], 75);
    EXPECT_EQ(halfSize(Picture(1, 1))->pixels.size(), 4u);
}

TEST(Picture, BrokenFilesSayWhatIsWrong) {
    const Bytes png = encodePng(*make<Picture>(40, 40)), jpeg = encodeJpeg(*make<Picture>(40, 40), 80);
    Bytes hugePng = png;
    hugePng[16] = 0x7F; // the width, in the file's first piece
    Bytes hugeJpeg = jpeg; // a short file that would fill half a gigabyte
    const auto frame = std::ranges::search(hugeJpeg, Bytes{0xFF, 0xC0}).begin();
    frame[5] = frame[7] = 12000 >> 8;

    const std::pair<Bytes, const char*> cases[] = {
        {{}, "neither PNG nor JPEG"},
        {{'G', 'I', 'F', '8'}, "neither PNG nor JPEG"},
        {{png.begin(), png.begin() + 20}, "PNG"},
        {{png.begin(), png.end() - 20}, "PNG"},
        {hugePng, "PNG"},
        {hugeJpeg, "can't be shown"},
        {{jpeg.begin(), jpeg.begin() + 30}, "JPEG"},
        {{jpeg.begin(), jpeg.end() - 20}, "JPEG"},
    };
    for (const auto& [file, message] : cases) {
        try {
            decodePicture(file);
            ADD_FAILURE() << "read " << file.size() << " bytes without complaint";
        } catch (const DecodeError& error) {
            EXPECT_THAT(error.what(), HasSubstr(message));
        }
    }
}

} // namespace
} // namespace olvara

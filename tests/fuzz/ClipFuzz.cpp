// links: platform_clip
#include "platform/clip/ClipFile.h"
#include "tests/fuzz/Fuzz.h"
#include "tests/platform/Zip.h"

// Archive and pictures have targets of their own; this one is about the description inside.
void olvara::fuzz(std::span<const std::uint8_t> data) {
    static const Bytes page = encodePng(Picture(32, 32));
    ClipFile::read(zipOf({{"bundle.json", std::string(textOf(data))}, {"page0.png", std::string(page.begin(), page.end())}}));
}

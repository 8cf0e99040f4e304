// links: platform_clip
#include "platform/clip/ClipFile.h"
#include "tests/fuzz/Fuzz.h"
#include "tests/platform/Zip.h"
#include "tests/platform/graphics/PackedPictures.h"

// Archive and pictures have targets of their own; this one is about the description inside.
void olvara::fuzz(std::span<const std::uint8_t> data) {
    static const Bytes pictures = [] {
        PackedPictures packer;
        packer.add(32, 32, 0xFF0000);
        return packer.file;
    }();
    ClipFile::read(zipOf({{"bundle.json", std::string(textOf(data))}, {"pictures", std::string(pictures.begin(), pictures.end())}}));
}

#include "platform/files/Digest.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

TEST(Digest, GivesTheKnownDigests) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("0123456789abcdef0123456789abcdef"), "8516ac99dc60603295de7bdb6a153530");
    EXPECT_EQ(hmacSha256("key", "The quick brown fox jumps over the lazy dog"),
              "f7bc83f430538424b13298e6aa6fb143ef4d59a14946175997479dbc2d1a3cd8");
}

} // namespace
} // namespace olvara

#include "platform/base/Geometry.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

TEST(Matrix, TheInverseLeadsBackAndOrderMatters) {
    const Matrix turned{0, 2, -3, 0, 10, 20}, moved{1, 0, 0, 1, 5, 7};
    const Point point{3, -4};
    const Matrix both = turned.after(moved);
    EXPECT_EQ(both.apply(point), turned.apply(moved.apply(point)));
    const Point back = both.inverse().apply(both.apply(point));
    EXPECT_NEAR(back.x, point.x, 1e-12);
    EXPECT_NEAR(back.y, point.y, 1e-12);
    EXPECT_EQ((Matrix{0, 0, 0, 0, 5, 5}.inverse()), (Matrix{0, 0, 0, 0, 0, 0}));
    EXPECT_EQ(turned.boundsOf({0, 0, 10, 10}), (Rectangle{-20, 20, 30, 20}));
}

TEST(Rectangle, UnitesAndIntersects) {
    const Rectangle a{0, 0, 10, 10}, b{5, 5, 10, 10}, apart{20, 0, 5, 5};
    EXPECT_EQ(a.unitedWith(b), (Rectangle{0, 0, 15, 15}));
    EXPECT_EQ(a.intersectedWith(b), (Rectangle{5, 5, 5, 5}));
    EXPECT_TRUE(a.intersectedWith(apart).empty());
    EXPECT_FALSE(a.contains(Point{10, 5})); // the right edge belongs to the neighbour
}

} // namespace
} // namespace olvara

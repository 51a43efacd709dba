/*
 * Checks colours read from and written as hex digits, and the intersection, union and hit test of
 * rectangles given by corner and size.
 */
#include "engine/Geometry.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Color, ReadsAndWritesHex) {
    // Full alpha is dropped on writing, so FFFFFFFF becomes FFFFFF. "-12345" has six characters,
    // but a sign is no digit.
    const struct {
        const char* text;
        const char* written;  // none where the text is no colour
    } rows[] = {
        {"ff8000", "FF8000"}, {"#12ABef", "12ABEF"}, {"00000080", "00000080"}, {"FFFFFFFF", "FFFFFF"},
        {"fff", nullptr},     {"12345g", nullptr},   {"-12345", nullptr},      {"", nullptr},
    };
    for (const auto& row : rows) {
        const auto color = Color::FromHex(row.text);
        ASSERT_EQ(color.has_value(), row.written != nullptr) << row.text;
        if (color) EXPECT_EQ(color->ToHex(), row.written);
    }
}

TEST(Rect, MeetsAndJoinsOthers) {
    const Rect a{0, 0, 10, 10}, b{5, 5, 10, 10}, apart{20, 0, 5, 5};
    EXPECT_EQ(Intersection(a, b), (Rect{5, 5, 5, 5}));
    EXPECT_TRUE(Intersection(a, apart).empty());
    EXPECT_EQ(Union(a, b), (Rect{0, 0, 15, 15}));
    // An empty rectangle adds nothing. Going by its corner alone, the union would reach out to
    // -50.
    EXPECT_EQ(Union(Rect{-50, -50, 0, 0}, b), b);
    EXPECT_TRUE(a.Contains({0, 0}));
    EXPECT_FALSE(a.Contains({10, 5})) << "neighbours must not both hold the point between them";
}

}  // namespace engine

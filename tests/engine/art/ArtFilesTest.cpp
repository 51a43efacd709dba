// Looks through the game's own atlases.
#include <gtest/gtest.h>

#include "engine/art/Atlas.h"

namespace engine {

TEST(ArtFiles, EverySpriteShowsSomething) {
    // Counted so that a folder without any sprites fails, instead of passing because nothing was
    // looked at.
    std::size_t sprites = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_ROOT "/assets")) {
        if (entry.path().extension() != ".svg") continue;
        const auto atlas = Atlas::Read(entry.path());
        ASSERT_TRUE(atlas) << entry.path();
        for (const SpriteInfo& sprite : atlas->sprites()) {
            // A quarter of the size is enough to find one pixel that is not wholly transparent,
            // and keeps the walk through all sprites short.
            const Bitmap drawn = atlas->Get(sprite.name, sprite.size)->Draw(0.25F);
            EXPECT_TRUE(std::ranges::any_of(drawn.pixels(), [](std::uint32_t pixel) { return pixel != 0; }))
                << entry.path() << ": " << sprite.name;
            // Borders of 10 and 10 in a sprite 30 wide leave 10 to stretch; at a width of 20
            // nothing would be left.
            const Borders& borders = sprite.borders;
            EXPECT_LT(borders.left + borders.right, sprite.size.x)
                << sprite.name << " has no middle to stretch";
            EXPECT_LT(borders.top + borders.bottom, sprite.size.y)
                << sprite.name << " has no middle to stretch";
            ++sprites;
        }
    }
    EXPECT_GT(sprites, 0U);
}

}  // namespace engine

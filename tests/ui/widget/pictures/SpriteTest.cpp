// Sprites that change their pictures.
#include "core/ColorUtil.h"
#include "data/reward/CardDataManager.h"
#include "engine/art/Atlas.h"
#include "tests/app/AssetTest.h"
#include "ui/widget/pictures/FontStorage.h"
#include "ui/widget/pictures/UISpritePj.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {
namespace {

using Mode = UISpriteUtil::CHG_ATLAS_SPRITE_MODE;

// Checks what a sprite keeps and what it changes when it gets another picture, atlas or shader,
// and how hues become colours. The fixture writes two atlases and shows the picture one at 100 by
// 100, which is the size of neither picture, so a kept size can be told from a new one. The tests
// call the helpers on such sprites and read back picture, size, atlas or material.
class SpriteTest : public AssetTest {
protected:
    SpriteTest() {
        // The padding of one adds 2 + 3 to its width and 4 + 5 to its height, which gives the 105
        // by 89 expected below.
        Write("Atlas/Cards.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9">
            <svg id="one" width="100" height="80" data-padding="2 4 3 5"/><svg id="two" width="300" height="150"/></svg>)");
        Write("Atlas/Single.svg", ATLAS);
        sprite_ = World::current().Create("sprite")->AddComponent<Sprite>();
        sprite_->SetAtlas(Atlas::Load("Cards"));
        sprite_->SetSprite("one");
        sprite_->SetSize({100, 100});
    }
    Ref<Sprite> sprite_;
};

TEST_F(SpriteTest, TakesTheSizeThatTheModeSays) {
    // FIX_ASPECT_RATE keeps the height of 100 and takes the width from the picture's 300 to 150,
    // so 200. A name that the atlas lacks, or an empty one, changes neither picture nor size.
    const struct {
        const char* name;
        Mode mode;
        const char* shown;
        Vec2 size;
    } rows[] = {
        {"two", Mode::NOP, "two", {100, 100}},
        {"two", Mode::CHG_ORIGINAL_SIZE, "two", {300, 150}},
        {"two", Mode::FIX_ASPECT_RATE, "two", {200, 100}},
        {"one", Mode::CHG_ORIGINAL_SIZE_WITH_PADDING, "one", {105, 89}},
        {"three", Mode::CHG_ORIGINAL_SIZE, "one", {100, 100}},
        {"", Mode::CHG_ORIGINAL_SIZE, "one", {100, 100}},
    };
    for (const auto& row : rows) {
        // The row before has left its own picture and size.
        sprite_->SetSprite("one");
        sprite_->SetSize({100, 100});
        // The null in the list has to be passed over.
        UISpriteUtil::ChangeSprites({nullptr, sprite_}, row.name, row.mode);
        EXPECT_EQ(sprite_->sprite(), row.shown) << row.name;
        EXPECT_EQ(sprite_->size(), row.size) << row.name;
    }
}

TEST_F(SpriteTest, FollowsAReplacedAtlas) {
    const auto other = World::current().Create("other")->AddComponent<Sprite>();
    other->SetAtlas(sprite_->atlas());
    const auto single = Atlas::Load("Single");
    UISpriteUtil::ChangeAtlas(sprite_, single, false);
    // Both sprites had the same atlas, and the change must not reach the one that was not named.
    EXPECT_FALSE(other->atlas()->Find("dot"));
    UISpriteUtil::ChangeAtlas(other, single, true);
    EXPECT_TRUE(other->atlas()->Find("dot"));
    // An atlas that cannot be found must not leave the sprite without one.
    UISpriteUtil::ChangeAtlases({other}, "Atlas/Missing.prefab", false);
    EXPECT_TRUE(other->atlas());
}

TEST_F(SpriteTest, HasItsOwnEffect) {
    const auto sprite = World::current().Create("mine")->AddComponent<UISpritePj>();
    // Without an atlas the shader is not taken and has to be set again later.
    sprite->SetShader("Grey");
    EXPECT_EQ(sprite->shader(), "");
    sprite->SetAtlas(sprite_->atlas());
    sprite->set_matrialRate(0.25F);
    sprite->SetShader("Grey");
    EXPECT_EQ(sprite->shader(), "Grey");
    // The rate was set before the shader and is handed on to its material; a later change reaches
    // that material directly.
    EXPECT_EQ(sprite->material()->Number("_Rate"), 0.25F);
    sprite->set_matrialRate(0.5F);
    EXPECT_EQ(sprite->material()->Number("_Rate"), 0.5F);
    // The two share an atlas but not the effect.
    EXPECT_FALSE(sprite_->material());
}

TEST(Colours, GoRoundWithTheHue) {
    // Hue 1 is the same red as hue 0. Without saturation the hue does not matter: 0.6 * 255 = 153,
    // or 0x99, in each channel.
    const struct {
        float hue, saturation, value;
        std::uint32_t rgb;
    } rows[] = {{0, 1, 1, 0xFF0000}, {1.0F / 3, 1, 1, 0x00FF00}, {2.0F / 3, 1, 1, 0x0000FF},
                {1, 1, 1, 0xFF0000}, {0.5F, 1, 0.2F, 0x003333},  {0.1F, 0, 0.6F, 0x999999}};
    for (const auto& row : rows) {
        // Compared as hex, so that tiny errors in a third do not count.
        EXPECT_EQ(ColorUtil::HSVToRGB(row.hue, row.saturation, row.value).ToHex(),
                  Color::Rgb(row.rgb).ToHex())
            << row.hue;
    }
}

}  // namespace
}  // namespace Kd521

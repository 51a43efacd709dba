/*
 * Checks the helpers that find, change and destroy scene objects, and beside them shader filters,
 * colour texts, sorting layers and an editable value. The object tests share a small tree that the
 * fixture builds anew for each test, so one test may destroy or move objects without touching the
 * next. Changes that a component makes over time show up after Frame(), which advances the test
 * world.
 */
#include "core/ColorUtil.h"
#include "core/EditableProp.h"
#include "core/FilterManager.h"
#include "core/LowGraphic.h"
#include "core/SceneObjects.h"
#include "core/SortOrder.h"
#include "core/SortingLayerName.h"
#include "core/TurnChild.h"
#include "engine/art/Bitmap.h"
#include "engine/ui/Material.h"
#include "tests/engine/TestWorld.h"

using namespace Kd521;

namespace {

class Marker : public SceneObjectBase {};

class SceneObjects : public TestWorld {
protected:
    // The members are built in the order of declaration, so a parent has to stand above its
    // children. Two objects are named "coin" on purpose: searches by name have to tell them apart.
    ObjectRef root_ = world_.Create("root");
    ObjectRef left_ = world_.Create("left", root_.get());
    ObjectRef coin_ = world_.Create("coin", left_.get());
    ObjectRef right_ = world_.Create("right", root_.get());
    ObjectRef second_ = world_.Create("coin", right_.get());
    const ObjectRef none_;
};

TEST_F(SceneObjects, AreFoundByNameAndPath) {
    EXPECT_EQ(SafeFindChildren(root_, "root"), root_);
    EXPECT_EQ(SafeFindChildren(root_, "coin"), coin_);
    // The number counts matches from zero in tree order: 0 is the coin under left, 1 the one under
    // right, and 2 is past the end and gives an empty reference.
    EXPECT_EQ(SafeFindChildren(root_, "coin", 1), second_);
    EXPECT_FALSE(SafeFindChildren(root_, "coin", 2));
    // A path starts below the given object and names each step, so a grandchild is not found by
    // its name alone.
    EXPECT_FALSE(SafeFindPath(root_, "coin"));
    EXPECT_EQ(SafeFindPath(root_, "right/coin"), second_);
    EXPECT_EQ(GetChildren(root_).size(), 2u);

    const auto marker = SafeAddComponent<Marker>(second_);
    // With the children inactive, a search by type needs the flag true to reach the marker, while
    // a search that names the object "right" finds it anyway.
    SetActiveChildren(root_, false);
    EXPECT_EQ(SafeGetComponentInChildren<Marker>(root_, "right"), marker);
    EXPECT_FALSE(SafeGetComponentInChildren<Marker>(root_, "coin"));  // the first one has none
    EXPECT_FALSE(SafeGetComponentInChildren<Marker>(root_));
    EXPECT_EQ(SafeGetComponentInChildren<Marker>(root_, true), marker);
    SetActiveChildren(root_, true);
    // Unlike the search by name above, this one passes over the first coin, which has no Marker,
    // and goes on to the second.
    EXPECT_EQ(FindChildObjectByName<Marker>(root_, "coin"), marker);
    EXPECT_TRUE(DestroyComponent<Marker>(second_));
    EXPECT_FALSE(DestroyComponent<Marker>(second_));
}

TEST_F(SceneObjects, MayBeMissing) {
    // The copy is taken before the object goes, so the loop covers both a reference that was never
    // set and one whose object was destroyed.
    const ObjectRef dead = coin_;
    SafeDestroy(coin_);
    for (const ObjectRef& missing : {none_, dead}) {
        EXPECT_TRUE(IsNull(missing));
        EXPECT_FALSE(SafeFindChildren(missing, "x"));
        EXPECT_FALSE(SafeAddComponent<Marker>(missing));
        EXPECT_TRUE(SafeGetComponentsInChildren<Marker>(missing).empty());
        EXPECT_FALSE(SafeInstantiate(missing));
        EXPECT_FALSE(SafeAddChild(root_, missing));
        EXPECT_FALSE(NullCast(missing).wasSet());
        SafeSetActive(missing, false);
        SafeDestroy(missing);
    }
    EXPECT_EQ(SafeFindChildren(root_, "coin"), second_);
}

TEST_F(SceneObjects, MoveAlongSingleAxes) {
    left_->SetPosition({10, 20, 30});
    coin_->SetPosition({1, 2, 3});
    // This sets the world position: the parent stands at x 10, so world 0 becomes local -10. Y
    // goes from 2 to 7 and z from 3 to 4.
    SetPositionX(coin_, 0);
    AddPositionY(coin_, 5);
    AddLocalPositionZ(coin_, 1);
    EXPECT_EQ(coin_->position(), Vec3(-10, 7, 4));
    SetLocalEulerAngleZ(coin_, 350);
    // 350 + 20 is 370, which reads back as 10.
    AddLocalEulerAngleZ(coin_, 20);
    EXPECT_NEAR(coin_->rotation(), 10, 1e-3);
    AddLocalScaleX(coin_, 1);
    EXPECT_EQ(coin_->scale(), Vec3(2, 1, 1));
    SafeAddChild(right_, coin_);
    EXPECT_EQ(coin_->position(), Vec3(0));

    const auto turn = SafeAddComponent<TurnChild>(coin_);
    turn->SetParent(right_);
    SetLocalEulerAngleZ(right_, 30);
    // The component corrects the angle during a frame; before it, the coin would still be turned
    // along with its parent.
    Frame();
    EXPECT_NEAR(coin_->worldAngles().z, 0, 1e-3);
}

TEST_F(SceneObjects, HideWithSimpleGraphics) {
    SafeAddComponent<InactiveIfLowGraphicSetting>(coin_);
    EXPECT_TRUE(coin_->active());
    bool low = true;
    SetGraphicLowSource([&] { return std::optional(low); });
    // The second round shows that the setting is asked again at a later activation, not just at
    // the first.
    for (int i = 0; i < 2; ++i) {
        coin_->SetActive(false);
        coin_->SetActive(true);
        EXPECT_FALSE(coin_->active());
    }
    low = false;
    coin_->SetActive(true);
    EXPECT_TRUE(coin_->active());
    // The source holds a reference to the local variable low, so it has to be removed before the
    // test returns.
    SetGraphicLowSource(nullptr);
}

TEST_F(SceneObjects, BringTheirParticlesForward) {
    const auto sparks = coin_->AddComponent<ParticleSystem>();
    sparks->SetRenderQueue(2000);
    coin_->AddComponent<ChangeRenderQueue>();
    for (const std::int32_t queue : {3200, 3300, 3300}) {
        Frame();
        EXPECT_EQ(sparks->renderQueue(), queue);
    }
}

TEST(Filters, ChangeColoursWithinTheirAlpha) {
    Bitmap picture(1, 1);
    Material material;
    material.SetVector("_AddColor", {1, 0, 0, 0});
    // Pixels are alpha, red, green, blue, with colours no larger than alpha. Grey: red 128 weighs
    // about 0.3, which gives 38, or 0x26, in all three colours. Adding full red to 0x80002000
    // stops at the alpha, 0x80, and leaves green as it was.
    const struct {
        FilterManager::TYPE type;
        std::uint32_t before, after;
    } rows[] = {
        {FilterManager::TYPE::GRAYSCALE, 0x80800000, 0x80262626},
        {FilterManager::TYPE::ADD_COLOR_NO_ALPHA, 0x80002000, 0x80802000},
    };
    for (const auto& row : rows) {
        // The shader writes into the picture itself, so the pixel is set again for each row.
        picture.pixels()[0] = row.before;
        FindShader(FilterManager::GetShaderName(row.type))->pixels(picture, material);
        EXPECT_EQ(picture.pixels()[0], row.after);
    }
}

TEST(Colours, AreTexts) {
    EXPECT_EQ(ColorUtil::ToHtmlStr(ColorUtil::ToColor("#ff8000")), "#FF8000FF");
    EXPECT_EQ(ColorUtil::ToHtmlStr(ColorUtil::ToColor("#FF800040")), "#FF800040");
    // A text that is empty, lacks the leading # or has a wrong number of digits gives transparent
    // black.
    for (const char* const text : {"", "red", "FF8000", "#12345"}) {
        EXPECT_EQ(ColorUtil::ToColor(text), (Color{0, 0, 0, 0})) << text;
    }
    EXPECT_EQ(ColorUtil::ToColor32("#FF800140"), (Color32{255, 128, 1, 64}));
}

TEST(SortingLayers, AreAllDeclared) {
    EXPECT_EQ(std::size(SortingLayerName::ALL), 35u);
    // A set drops duplicates, so the same size as the array means that no name occurs twice.
    EXPECT_EQ(std::set(std::begin(SortingLayerName::ALL), std::end(SortingLayerName::ALL)).size(), 35u);
}

TEST(EditableProp, KnowsWhatIsCommitted) {
    EditableProp prop(3);
    // Writing After leaves Before at 3 until CommitChange() takes the new value over.
    prop.After = 4;
    EXPECT_TRUE(prop.IsModified());
    prop.CommitChange();
    EXPECT_FALSE(prop.IsModified());
    EXPECT_EQ(prop.Before(), 4);
}

}  // namespace

// Where machines stand, and the lines over them.
#include "ReelsGame.h"
#include "engine/art/Atlas.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "slot/reels/PayLineDrawer.h"
#include "slot/reels/SlotFrameInitializer.h"
#include "slot/reels/SlotLocatorHandler.h"

namespace Kd521 {
namespace {

// Has a plain machine on the stand before each test begins, so that the locators, the frame and
// the line drawer can be looked up below it with Find. The tests then call these parts directly,
// and no reel has to spin.
class SlotLayoutTest : public ReelsGame {
protected:
    SlotLayoutTest() { Show("SLOT_FAFNIR_01"); }

    template <class T>
    Ref<T> Find() {
        return stand_->object().GetComponentInChildren<T>();
    }
};

TEST_F(SlotLayoutTest, FindsAPlaceForEachShape) {
    // Besides the shapes with a place of their own, 4x4 and the unknown special shape "2-2" fall
    // back to slot5x3. A battle goes to its own place although its 6x3 reels would fit slot6x3.
    const struct {
        const char* reel;
        bool isBattle;
        const char* place;
    } rows[] = {
        {R"("schema": {"column": 5, "row": 3})", false, "slot5x3"},
        {R"("schema": {"column": 5, "row": 4})", false, "slot5x4"},
        {R"("schema": {"column": 6, "row": 3})", false, "slot6x3"},
        {R"("schema": {"column": 4, "row": 4})", false, "slot5x3"},
        {R"("schema": {"column": 5, "row": 4}, "specialReelShape": "3-4-5-4-3")", false, "slot3_4_5_4_3"},
        {R"("schema": {"column": 5, "row": 4}, "specialReelShape": "2-2")", false, "slot5x3"},
        {R"("schema": {"column": 6, "row": 3})", true, "slotBattleSlot"},
    };
    const auto handler = Find<SlotLocatorHandler>();
    for (const auto& row : rows) {
        // Doubled braces stand for single ones in the format. The first row becomes {"basic":
        // {"isBattleSlot": false}, "reels": {"DEFAULT": {"schema": {"column": 5, "row": 3}}}}.
        const SlotMachineParam machine(
            fmt::format(R"({{"basic": {{"isBattleSlot": {}}}, "reels": {{"DEFAULT": {{{}}}}}}})",
                        row.isBattle, row.reel));
        const ObjectRef place = handler->GetSlotLocator(machine);
        EXPECT_EQ(place->name(), row.place) << row.reel;

        // The position getter belongs to the same place, and takes the nearest cell for one that is not
        // there.
        const auto getter = handler->GetSymbolPositionGetter(machine);
        const auto mark = [&](const char* name) { return place->FindPath(name)->worldPosition(); };
        const bool isSpecial = std::string_view(row.place) == "slot3_4_5_4_3";
        // Columns count from 0, so five of them end at column4 and six at column5. The battle
        // place ends at column3, whatever the schema says.
        const std::string lastColumn = row.isBattle                               ? "column3"
                                       : std::string_view(row.place) == "slot6x3" ? "column5"
                                                                                  : "column4";
        // Column 9 lies past the last column and row -1 before the first row, so x has to come
        // from the last column's mark and y from the first row's.
        const Vec3 position = getter->GetSymbolPosition(9, -1);
        EXPECT_EQ(position.x, mark(lastColumn.c_str()).x) << row.reel;
        EXPECT_EQ(position.y, mark(isSpecial ? "row3_0" : "row0").y) << row.reel;
    }
}

TEST_F(SlotLayoutTest, ColoursTheFrameByTheElement) {
    const auto frame = Find<SlotFrameInitializer>();
    const auto sprite = frame->GetComponentInChildren<Sprite>();
    EXPECT_EQ(sprite->sprite(), "s_SlotCenter_Red");
    sprite->SetAtlas(Atlas::Load("Slot"));  // a machine's own sheet holds no frame but its own
    // "LIGHT" and "light" must give the same frame: the case of the element does not matter here.
    const std::pair<const char*, const char*> rows[] = {
        {"LIGHT", "s_SlotCenter_Yellow"}, {"light", "s_SlotCenter_Yellow"}, {"DARK", "s_SlotCenter_Dark"}};
    for (const auto& [element, expected] : rows) {
        frame->InitCenterFrames(SlotBasicParam(fmt::format(R"({{"element": "{}"}})", element)));
        EXPECT_EQ(sprite->sprite(), expected) << element;
    }
}

TEST_F(SlotLayoutTest, JoinsTheSymbolsOfALine) {
    const auto drawer = Find<PayLineDrawer>();
    // The list holds one row for each of the five columns. Five points are joined by four
    // segments, and the line dips by one row in the middle column.
    const ObjectRef line = drawer->CreatePayLine({0, 0, 1, 0, 0}, true, "mine");
    EXPECT_EQ(line->name(), "mine");
    ASSERT_EQ(line->childCount(), 4U);
    // Neighbouring symbols are 196 apart across and 162 down. A slanting segment is therefore
    // about 254.28 long and turned by about 39.57 degrees.
    constexpr float WAY = 196, DOWN = 162;
    const float slope = std::atan2(DOWN, WAY) * 180 / std::numbers::pi_v<float>,
                length = std::hypot(WAY, DOWN);
    const struct {
        float angle, length;
    } segments[] = {{0, WAY}, {360 - slope, length}, {slope, length}, {0, WAY}};
    const Color color = line->child(0)->FindBelow("SlotLine")->GetComponent<Sprite>()->color();
    for (std::size_t i = 0; i < 4; ++i) {
        const ObjectRef segment = line->child(i);
        const auto front = segment->FindBelow("SlotLine")->GetComponent<Sprite>();
        // A segment stands at its left symbol, and only the one that starts in column 2 begins in
        // row 1.
        EXPECT_EQ(Vec2(segment->position()),
                  Vec2(drawer->GetSymbolPosition(static_cast<std::int32_t>(i), i == 2 ? 1 : 0)));
        EXPECT_NEAR(segment->rotation(), segments[i].angle, 0.01F) << i;
        // The length is cut to a whole number before 5 is added: 254.28 gives 259, a flat segment
        // gives 201. The background is 4 wider than that, 263 and 205.
        EXPECT_EQ(front->size().x, std::trunc(segments[i].length) + 5) << i;
        EXPECT_EQ(segment->FindBelow("SlotLineBG")->GetComponent<Sprite>()->size().x, front->size().x + 4)
            << i;
        EXPECT_EQ(front->color(), color) << i;
    }
}

TEST_F(SlotLayoutTest, DrawsOneLineAfterAnother) {
    const auto drawer = Find<PayLineDrawer>();
    const ObjectRef lines = drawer->object().FindBelow("lines");
    const auto panel = lines->GetComponent<Panel>();
    const PayLineList all(3, std::vector<std::int32_t>(5, 1));
    for (const std::int32_t count : {0, 3}) {
        std::vector<std::int32_t> winning(static_cast<std::size_t>(count));
        drawer->DrawPayLine(all, winning);
        // The lines lie on "slotfront" while they are being drawn and move to "payline" when the
        // drawing has ended.
        EXPECT_EQ(panel->sortingLayer(), "slotfront");
        const double begin = game_.world().clock().time();
        Until([&] { return drawer->isDrawEnd(); });
        // One step of 0.1 s for each line and one more: 0.1 s without lines, 0.4 s with three.
        EXPECT_NEAR(game_.world().clock().time() - begin, 0.1 * (count + 1), 0.1) << count;
        EXPECT_EQ(panel->sortingLayer(), "payline");
        EXPECT_EQ(lines->childCount(), static_cast<std::size_t>(count));

        drawer->HideAllPayLine();
        drawer->ActivePayLine(1);
        drawer->ActivePayLine(7);
        for (std::size_t i = 0; i < lines->childCount(); ++i)
            EXPECT_EQ(lines->child(i)->active(), i == 1) << i;
        drawer->RemoveAllPayLine();
        EXPECT_EQ(lines->childCount(), 0U);
        EXPECT_FALSE(drawer->isDrawEnd());
    }
    // Removing the lines right after the start must end the drawing as well, or lines would still
    // appear in the frames that follow.
    drawer->DrawPayLine(all, {0, 1, 2});
    drawer->RemoveAllPayLine();
    for (int i = 0; i < 20; ++i) Frame();
    EXPECT_EQ(lines->childCount(), 0U);
}

}  // namespace
}  // namespace Kd521

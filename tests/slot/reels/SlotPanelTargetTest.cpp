// Reels that show whom the player fights.
#include "slot/reels/SlotPanelTarget.h"

#include "PanelGame.h"
#include "slot/reels/SlotSymbolTarget.h"
#include "tests/data/slot/SlotTest.h"

namespace Kd521 {
namespace {

// Makes the inherited form public, so that the test can give the panel a face of its own making.
class BattlePanel : public SlotPanelTarget {
public:
    using SlotPanelTarget::facebookIconForm;
};

// Builds by hand what a battle needs around the panel: a slot handler with a battle, the mission
// that brings a boss, and symbols with the named parts that a target switches between. The tests
// look first at a single symbol and then at whole spins, whose length shows whether the panel
// waited for a face.
class SlotPanelTargetTest : public PanelGame {
protected:
    SlotPanelTargetTest() {
        const auto handler = Child("handler", stand_->object())->AddComponent<TestSlotHandler>();
        // The battle is filled in before the handler is registered with Work, which is where code
        // outside this fixture can reach it.
        handler->battle = handler->object().AddComponent<BossBattleHandler>();
        Work::slot()->set_slotHandler(handler);
    }

    // A boss is on its way.
    static void StartBossMission() {
        const SlotStageParam stage(
            R"({"missions": [{"slotID": "TEST", "mission": {"type": 8, "threshold": 1}}]})");
        Work::slotStageInfo()->StartMissionPlayMode(stage, "", "", 0);
    }

    // "Symbol" and "Target" lie side by side, with "Face" and "DummyIcon" below "Target". The
    // names and their order matter, as the texts expected below are put together from them.
    static ObjectRef MakeSymbol(SceneObject& parent, const std::string& name) {
        const ObjectRef symbol = Child(name, parent);
        Child("Symbol", *symbol)->AddComponent<Sprite>();
        const ObjectRef target = Child("Target", *symbol);
        Child("Face", *target)->AddComponent<UIFacebookIcon>();
        Child("DummyIcon", *target)->AddComponent<Sprite>();
        Child("summon2x", *symbol);
        return symbol;
    }
};

TEST_F(SlotPanelTargetTest, ShowsASymbolOrAFace) {
    const ObjectRef object = MakeSymbol(stand_->object(), "SymRoot0");
    const Ref<SlotSymbolTarget> symbol =
        NewObject<SlotSymbolTarget>(object, nullptr, SlotBasicParam("{}"), nullptr);
    const struct {
        bool isFace, isDummy;
        // The last row repeats the first one, to prove that a symbol can turn back after having
        // shown a face. "summon2x" must stay hidden throughout.
        const char* shown;
    } rows[] = {{false, false, "Symbol "},
                {true, false, "Target Face "},
                {true, true, "Target DummyIcon "},
                {false, false, "Symbol "}};
    for (const auto& row : rows) {
        symbol->ChangeSprite("goldpuzzle", row.isFace, row.isDummy);
        std::string shown;
        // Returning false for a hidden part keeps its children out of the text: "Face" may be
        // active itself while "Target" is not. The root is left out.
        object->Walk([&](SceneObject& part) {
            if (part.active() && &part != object.get()) shown += part.name() + " ";
            return part.active();
        });
        EXPECT_EQ(shown, row.shown);
    }

    // "goldpuzzle" counts anywhere within the name, as "my_goldpuzzle_02" shows.
    const std::pair<const char*, bool> summons[] = {{"goldpuzzle", true},
                                                    {"my_goldpuzzle_02", true},
                                                    {"boss", true},
                                                    {"symbol07", false},
                                                    {"miss", false}};
    for (const auto& [sprite, expected] : summons) {
        EXPECT_EQ(SlotSymbolTarget::ContainsSummonSymbolName(sprite), expected) << sprite;
    }
}

// Without the manager of faces nobody ever answers.
TEST_F(SlotPanelTargetTest, WaitsForTheFaceButNotForEver) {
    // An ordinary spin takes 3 s here. Only a boss mission with an id to look up and no manager to
    // answer costs 10 s more. An empty id, or one that brings no face, must not hold the reels up.
    const struct {
        bool isBossMission;
        const char* id;
        double seconds;
        bool hasManager = true;
    } rows[] = {{true, "10001", 3},
                {true, "", 3},
                {true, "nobody/", 3},
                {true, "10002", 13, false},
                {false, "10002", 3, false}};
    Random random(2);
    const auto faces = SafeCreateSceneObjectAndAddComponent<FacebookIconManager>(nullptr, "Faces");
    for (const auto& row : rows) {
        // The manager stays gone, so rows without it have to come last. In the second of them the
        // reference is already empty and nothing is left to destroy.
        if (!row.hasManager && faces) faces->object().DestroyNow();
        const SlotMachineParam machine = MakeMachine(3, 3);
        const auto panel = Make<BattlePanel>(machine);
        for (const auto& effect : panel->reachEffects) {
            for (int i = 0; i <= 3; ++i) {
                // Four symbols for three rows, from the top down: they stand at 1, 0, -1 and -2
                // times ROW_HEIGHT.
                MakeSymbol(effect->object(), fmt::format("SymRoot{}", i))
                    ->SetPosition({0, (1 - i) * ROW_HEIGHT, 0});
            }
        }
        panel->facebookIconForm = Child("face", panel->object())->AddComponent<UIFacebookIcon>();
        Work::slotStageInfo()->StartFreePlayMode("TEST");
        if (row.isBossMission) StartBossMission();
        Work::slotStageInfo()->set_machine(machine);

        const auto spin = [&](double seconds) {
            const SlotGrid grid = RandomGrid(9, random);
            const double begin = game_.world().clock().time();
            panel->StartSpin(grid, false, -1, -1, false, {}, row.id, false);
            EXPECT_TRUE(Until([&] { return !panel->IsSpinning(); }));
            // A tolerance of 1 s is wide enough for the frames and still tells 3 s from 13 s.
            EXPECT_NEAR(game_.world().clock().time() - begin, seconds, 1) << row.id;
            EXPECT_EQ(Shown(*panel), Names(*panel, grid)) << row.id;
        };
        spin(row.seconds);
        Work::slotStageInfo()->StartFreePlayMode("TEST");
        Work::slotStageInfo()->set_machine(machine);
        spin(3);  // once the boss is here, its face is not waited for any more
        panel->object().DestroyNow();
    }
}

}  // namespace
}  // namespace Kd521

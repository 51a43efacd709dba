// Small parts of the lobby that no scene needs to show what they do.
#include "data/player/FlagDataManager.h"
#include "data/player/WorkFlag.h"
#include "lobby/ScenarioBase.h"
#include "lobby/StageButton.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using Flag = UserFlagID::ID;

class LobbyParts : public DataTest {
protected:
    LobbyParts()
        : DataTest(std::vector<std::filesystem::path>{SOURCE_ROOT "/assets", SOURCE_ROOT "/tests/assets"}) {
        // The flag table has to be in place before Load, which builds the flag data from the
        // tables.
        tables["flag/userFlagParam"] = Shipped("flag/userFlagParam");
        Load<FlagDataManager>();
    }
};

// A scenario of three steps that notes in "done" which of them ran last.
class Lesson : public ScenarioBase {
public:
    // The order of this list is the order of preference. A third element names flags that must be
    // set before the step may be done: the lobby step waits for USER_FLAG_TUT_THIRD_STAGE.
    ScenarioParams CreateParam() override {
        using enum UserFlagID::ID;
        return {{USER_FLAG_TUT_WELCOME, [this] { done = "welcome"; }},
                {USER_FLAG_TUT_GUIDE_LOBBY, [this] { done = "lobby"; }, {USER_FLAG_TUT_THIRD_STAGE}},
                {USER_FLAG_TUT_FIRST_START, [this] { done = "start"; }}};
    }
    Flag next() const { return currentFlg_; }
    // Needs a chosen step: the result of find is used unchecked, so this must not be called once
    // next() gives USER_FLAG_NULL.
    void Play() { dicFunc_.find(currentFlg_)->second(); }

    std::string done;
};

TEST_F(LobbyParts, AScenarioGoesOnWithTheFirstStepThatMayBeDone) {
    // Makes a new lesson each time, because the step is chosen in InitBase from the flags set at
    // that moment.
    const auto next = [] {
        const Ref lesson = NewObject<Lesson>();
        lesson->InitBase();
        return lesson;
    };
    const auto set = [](Flag flag) { Work::flag()->SetFlagOnlyClient(flag, true); };
    EXPECT_EQ(next()->next(), Flag::USER_FLAG_TUT_WELCOME);
    set(Flag::USER_FLAG_TUT_WELCOME);
    EXPECT_EQ(next()->next(), Flag::USER_FLAG_TUT_FIRST_START) << "the second one waits for another";
    // Playing a step does not set its flag. Once the third stage is set, the lobby step is chosen,
    // since it stands before the start step in the list.
    next()->Play();
    set(Flag::USER_FLAG_TUT_THIRD_STAGE);
    const auto lesson = next();
    lesson->Play();
    EXPECT_EQ(lesson->done, "lobby");
    set(Flag::USER_FLAG_TUT_GUIDE_LOBBY);
    set(Flag::USER_FLAG_TUT_FIRST_START);
    EXPECT_EQ(next()->next(), Flag::USER_FLAG_NULL);
}

TEST_F(LobbyParts, AStageButtonOpensItsWindowOverTheLobby) {
    const auto button = Game::current().templates().Create("Lobby/StageButton")->GetComponent<StageButton>();
    button->OnClick();  // without a lobby there is nothing to open it over
    // The button finds its lobby by this name. The single child afterwards shows that the earlier
    // click left nothing behind.
    const ObjectRef lobby = world().Create("CasinoLobby");
    button->OnClick();
    ASSERT_EQ(lobby->children().size(), 1);
    EXPECT_TRUE(lobby->child(0)->active());
}

}  // namespace
}  // namespace Kd521

// The one-time reward of a card, as the player collects it.
#include <fstream>

#include "data/player/WorkUserInfo.h"
#include "data/reward/WorkCardDetail.h"
#include "data/store/WorkGem.h"
#include "reward/UICardReward.h"
#include "tests/data/DataTest.h"
#include "tests/engine/TemporaryFolder.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {
namespace {

// A base class and not a member, because bases are built before members and DataTest needs the
// folder's path in its constructor. It must stay first in the list of bases.
struct RewardFolder {
    TemporaryFolder folder;
};
class CardReward : RewardFolder, public DataTest {
protected:
    CardReward() : DataTest(folder.path()) {
        // Written before a test asks the templates for "Reward", the name of this file without its
        // ending.
        std::ofstream(folder.path() / "Reward.yaml") << R"(
components: [ Button_Box, UIGetCardRewardButton ]
)";
        Add<ControlManager>();
        Work::userInfo()->SetUserInfo(UserDataParam(R"({"core": {"freeGem": 20}, "cards": {"cat": 1}})"));
    }
};

TEST_F(CardReward, ChangesNothingWhenItIsRefused) {
    const auto button = Templates::current().Create("Reward")->GetComponent<UIGetCardRewardButton>();
    button->cardID_ = "cat";
    Frame();
    std::string answer = R"({"result": {"isSuccess": false, "cardID": "cat"}})";
    bool isAsked = false;
    // Notes the call and returns the answer of the moment. Both are held by reference, so one
    // script serves the refused and the granted press.
    script = [&](const Call&) { return isAsked = true, answer; };
    // Waits for the request first, then gives the answer 30 frames to take effect, so that a
    // refusal is not judged too early.
    const auto press = [&] {
        isAsked = false;
        button->button()->Release();
        EXPECT_TRUE(Until([&] { return isAsked; }));
        for (int i = 0; i < 30; ++i) Frame();
    };
    press();
    EXPECT_EQ(Work::gem()->Total(), 20);
    EXPECT_TRUE(Work::userInfo()->cardRewards().isEmpty());

    // The balance is the total after the reward: the 20 gems from the start and the 3 won make 23.
    answer = R"({"result": {"isSuccess": true, "cardID": "cat", "rewards": {"category": 6, "num": 3},
        "balance": {"freeChip": 7, "purchasedChip": 0, "freeGem": 23, "purchasedGem": 0}}})";
    press();
    EXPECT_EQ(Work::gem()->displayNum(), 23) << "nothing is held back any more";
    EXPECT_EQ(Work::userInfo()->cardRewards().ToJSON(), R"({"cat":1})");
}

// The wait for it ends, whatever happens, so that the window can open.
TEST_F(CardReward, IsAskedForOnceAndMayStayUnknown) {
    int calls = 0;
    script = [&](const Call&) {
        return ++calls == 1 ? R"({"error": {"code": 7, "reaction": 4}})"
                            : R"({"result": {"cardID": "cat", "name": "Cat"}})";
    };
    // Three questions take two calls. The first fails and is not remembered, so the second asks
    // the server again; the third is answered from what the second brought.
    for (const char* const name : {"", "Cat", "Cat"}) {
        const auto info = Work::cardDetail()->GetCardInfoFromServerAsync("cat");
        EXPECT_TRUE(Until([&] { return info.done(); }));
        EXPECT_EQ(info.result().name(), name);
    }
    EXPECT_EQ(calls, 2);
}

}  // namespace
}  // namespace Kd521

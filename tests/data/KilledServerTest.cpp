// The whole client plays on, start after start, while its server is killed again and again.
#include "core/CipherManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkChip.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "tests/data/TestGame.h"
#include "tests/server/MortalServer.h"

namespace Kd521 {
namespace {

// Each run has a seed of its own and five deaths, the last of them in the server's start.
class KilledServer : public testing::TestWithParam<int> {};
// The upper end of Range is excluded, so the seeds are 1 to 7.
INSTANTIATE_TEST_SUITE_P(, KilledServer, testing::Range(1, 8));

// Each turn of the loop is a fresh client on the same device. It first checks what earlier turns
// left behind, then makes changes whose results the next turn expects.
TEST_P(KilledServer, CostsThePlayerNothing) {
    TestDevice device;
    MortalServer server(ServerOptions(device), 5, 400, GetParam());
    device.settings.UseServer(server.address());
    const LogCatcher log;

    std::string searchID;
    // What the player should have at the next start; the end of the loop brings these up to date.
    std::int64_t starts = 0, chips = 1'000'000, volume = 100;
    // At least two starts are needed, as the first has no earlier changes to find.
    while (server.hasDeathsLeft() || starts < 2) {
        TestGame game(device);
        game.eachFrame = [&] {
            server.Revive();
            usleep(500);
        };
        game.retries = true;
        game.Start();
        // A fatal failure inside Start() leaves just that function, so the loop has to stop here
        // by itself.
        ASSERT_FALSE(testing::Test::HasFatalFailure());
        if (++starts == 1) searchID = Work::userInfo()->searchID();
        EXPECT_EQ(Work::userInfo()->searchID(), searchID);
        EXPECT_EQ(Work::userInfo()->loginCount(), starts);
        EXPECT_EQ(Work::chip()->Total(), chips);
        EXPECT_EQ(Work::config()->masterVolume(), volume);
        // The flag is set further down in the first turn, hence it is expected from the second on.
        EXPECT_EQ(Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_TUT_SLOT), starts > 1);

        int answers = 0;
        // An error adds 100, so a sum of exactly 2 means that both requests succeeded, each
        // answered once.
        const auto count = [&](GameResponseParam answer) { answers += answer.isError() ? 100 : 1; };
        GameConnectionManager::CollectChipResult(starts * 7, count);
        Work::flag()->SetFlag(UserFlagID::ID::USER_FLAG_TUT_SLOT, true);
        // The volume changes from start to start and stays within 0 to 100.
        Work::config()->set_masterVolume(static_cast<float>(starts % 101));
        GameConnectionManager::SaveCurConfig(count);
        EXPECT_TRUE(game.Until([&] { return answers == 2; })) << answers;
        // A payment that was lost, or booked twice by a retry, would show as a different total at
        // the next start.
        chips += starts * 7;
        volume = starts % 101;
    }
    RecordProperty("starts", static_cast<int>(starts));
}

}  // namespace
}  // namespace Kd521

// The client and the local game server, each by its own reading of the protocol.
#include "net/GameResponseParam.h"
#include "server/GameServer.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/net/NetTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using Manager = GameConnectionManager;

// Asks for Server::Real, so the calls leave the client over its own HTTP device and reach a
// GameServer in the same process. `script` and `calls` play no part here.
class Loopback : public NetTest {
protected:
    Loopback() : NetTest(Server::Real) {
        auto settings = ServerSettings::Load(folder_.path() / "settings.json");
        server::GameOptions options;
        // Both sides start from the same loaded settings and so share their keys. The address can
        // be asked for only once the server exists, so it is added to the client's settings
        // afterwards.
        options.settings = settings;
        options.data = SOURCE_ROOT "/server/data";
        options.storage = folder_.path() / "players.db";
        options.clock = [] { return std::int64_t{1'767'225'600'000}; };
        server_ = std::make_unique<server::GameServer>(options);
        settings.UseServer(server_->address());
        GameNetConfig::Use(settings);

        // Reads the member at each call, so the account that CreateAccount fills in later is used
        // from then on.
        gameHooks.account = [this] { return std::optional(account_); };
    }

    // Has to come first in a test, as the later calls are made for this account. A failed ASSERT
    // leaves only this helper, not the test that called it.
    void CreateAccount() {
        Manager::CreateAccount(JsonConverter(R"({"lang": 2})"), nullptr, [this](GameResponseParam answer) {
            const JsonConverter ids = answer.result();
            account_ = {.userID = ids.Get<std::string>("userID"),
                        .connectID = ids.Get<std::string>("connectID"),
                        .terminalID = ids.Get<std::string>("terminalID"),
                        .encriptKey = ids.Get<std::string>("encryptKey")};
        });
        Frames(2);
        ASSERT_FALSE(account_.userID.empty());
    }
    // Asks the server's own record of the user, so a doubled booking shows even if the client
    // heard of one only.
    std::int64_t Chips() { return JsonConverter(server_->game().User()).Get<std::int64_t>("freeChip"); }

    // Declared before the server, and so destroyed after it, because the player database lies in
    // this folder.
    TemporaryFolder folder_;
    std::unique_ptr<server::GameServer> server_;
    GameHooks::Account account_;
};

class CollectRequest : public ApiRequest<COLLECT_CHIP_RESULT, JsonConverter> {
public:
    explicit CollectRequest(Completion onComplete) : ApiRequest(std::move(onComplete)) {
        RequestParam.Add("chips", 100);
    }
};

TEST_F(Loopback, ALostAnswerDoublesNothing) {
    CreateAccount();
    const std::int64_t before = Chips();
    int told = 0;
    server_->game().Fail("COLLECT_CHIP_RESULT", "lost");
    // An error would add 1000, so a sum of 1 proves one single success and nothing else.
    Manager::CollectChipResult(100, [&](GameResponseParam answer) { told += answer.isError() ? 1000 : 1; });
    Frames(5);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Chips(), before + 100);
}

TEST_F(Loopback, ALostAnswerDoublesNothingForWhoAwaitsIt) {
    CreateAccount();
    const std::int64_t before = Chips();
    int told = 0;
    server_->game().Fail("COLLECT_CHIP_RESULT", "lost");
    const auto collected =
        AsyncNetworkManager::SendRequestAsync(NewObject<CollectRequest>([&](JsonConverter) { ++told; }));
    Frames(3);
    // The awaited way does not try again by itself: the call stays open until RetryConnection
    // sends it once more.
    EXPECT_FALSE(collected.done());
    AsyncNetworkManager::RetryConnection();
    Frames(3);
    EXPECT_TRUE(collected.done() && collected.result());
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Chips(), before + 100);
}

}  // namespace
}  // namespace Kd521

// A server process that is killed again and again while a client plays on.
#include <gtest/gtest.h>

#include "MortalServer.h"
#include "ServerTest.h"

using namespace PjSystem;

namespace {

class KilledServer : public testing::Test {
protected:
    // Sends a call until it is answered, as the game's client does.
    JsonDictionary Insist(const TestClient::Written& call) {
        while (true) {
            server.Revive();
            if (const auto answer = client.Send(call)) {
                EXPECT_FALSE(answer->ContainsKey("error")) << answer->ToJSON();
                return answer->Get<JsonDictionary>("result");
            }
            usleep(500);
        }
    }

    TemporaryFolder folder;
    server::GameOptions options = OptionsIn(folder);
    MortalServer server{options, 50, 120};
    TestClient client{options.settings, server.address()};
};

TEST_F(KilledServer, KeepsWhatItConfirmedAndDoublesNothing) {
    client.Adopt(Insist(client.Write(CREATE_ACCOUNT, R"({"lang": 2})")));

    std::int64_t chips = 1'000'000, logins = 1, volume = 100;
    while (server.hasDeathsLeft()) {
        client.Adopt(Insist(client.Write(LOGIN, R"({"token": ""})")));
        const std::int64_t caught = ++logins % 50 * 7 + 1;  // few, so that each is paid in full
        Insist(client.Write(COLLECT_CHIP_RESULT, fmt::format(R"({{"chips": {}}})", caught)));
        chips += caught;
        volume = logins % 101;
        Insist(client.Write(SAVE_CONFIG, fmt::format(R"({{"masterVolume": {}}})", volume)));
    }

    const JsonDictionary user = Insist(client.Write(GET_MY_DATA));
    EXPECT_EQ(user.Get<JsonDictionary>("core").Get<std::int64_t>("free"), chips);
    EXPECT_EQ(user.Get<std::int64_t>("loginCount"), logins);
    EXPECT_EQ(Insist(client.Write(GET_CONFIG)).Get<std::int64_t>("masterVolume"), volume);
    RecordProperty("logins", static_cast<int>(logins));
}

}  // namespace

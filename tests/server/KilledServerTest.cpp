// A server process that is killed again and again while a client plays on.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <ctime>

#include "TestClient.h"
#include "engine/Random.h"
#include "server/GameServer.h"

using namespace PjSystem;

namespace {

constexpr int KILLS = 50;

class KilledServer {
public:
    KilledServer() : client({}, "") {
        options_.settings = ServerSettings::Load(folder_ / "settings.json");
        options_.data = SOURCE_ROOT "/server/data";
        options_.storage = folder_ / "players.db";
        const server::GameServer first(options_);  // finds a free port for all that follow
        client = TestClient(options_.settings, first.address());
    }
    ~KilledServer() {
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }

    // Sends a call until it is answered, as the game's client does. Whenever the server is dead, the next one
    // starts.
    JsonDictionary Insist(const TestClient::Written& call) {
        while (true) {
            if (process_ == 0 || waitpid(process_, nullptr, WNOHANG) == process_) Start();
            if (const auto answer = client.Send(call)) {
                EXPECT_FALSE(answer->ContainsKey("error")) << answer->ToJSON();
                return answer->Get<JsonDictionary>("result");
            }
            usleep(500);
        }
    }

    TestClient client;
    int starts = 0;

private:
    void Start() {
        const int life = starts++ < KILLS ? random_.Range(10'000, 120'000) : 0;  // microseconds
        const int port = std::stoi(client.address.substr(client.address.rfind(':') + 1));
        process_ = fork();
        if (process_ != 0) return;

        if (life != 0) {
            sigevent death{};
            death.sigev_notify = SIGEV_SIGNAL;
            death.sigev_signo = SIGKILL;
            timer_t timer{};
            timer_create(CLOCK_MONOTONIC, &death, &timer);
            const itimerspec moment{{}, {0, life * 1000}};
            timer_settime(timer, 0, &moment, nullptr);
        }
        std::freopen("/dev/null", "w", stdout);
        _exit(server::ServeAlone(options_, port));
    }

    TemporaryFolder folder_;
    server::GameOptions options_;
    engine::Random random_{7};
    pid_t process_ = 0;
};

TEST(KilledServer, KeepsWhatItConfirmedAndDoublesNothing) {
    KilledServer server;
    TestClient& client = server.client;
    client.Adopt(server.Insist(client.Write(1, R"({"lang": 2})")));

    std::int64_t chips = 1'000'000, logins = 1, volume = 100;  // as a new account has them
    while (server.starts <= KILLS) {
        client.Adopt(server.Insist(client.Write(2, R"({"token": ""})")));
        const std::int64_t caught = ++logins * 7;
        server.Insist(client.Write(28, fmt::format(R"({{"chips": {}}})", caught)));
        chips += caught;
        volume = logins % 101;
        server.Insist(client.Write(16, fmt::format(R"({{"masterVolume": {}}})", volume)));
    }

    const JsonDictionary user = server.Insist(client.Write(4));
    EXPECT_EQ(user.Get<JsonDictionary>("core").Get<std::int64_t>("free"), chips);
    EXPECT_EQ(user.Get<std::int64_t>("loginCount"), logins);
    EXPECT_EQ(server.Insist(client.Write(15)).Get<std::int64_t>("masterVolume"), volume);
    RecordProperty("logins", static_cast<int>(logins));
}

}  // namespace

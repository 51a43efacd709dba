/*
 * Checks the layer below the game's protocol: plain HTTP exchanges, their queue and their time
 * limits. The fixture replaces the sealed answers of NetTest by a small web server and notes the
 * bodies it receives and the callbacks that run. A failed exchange stays at the head of the queue
 * until it is retried or removed. The last test needs no game and reads a page's query into
 * parameters.
 */
#include "net/GameURL.h"
#include "tests/net/NetTest.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;

// A web server that answers with the last part of the address: a status, or "silent".
class Transport : public NetTest {
protected:
    // The last part of the address both chooses the server's answer and names the exchange in
    // `told`.
    void Ask(const std::string& last, HttpConnection::Fields data = {}) {
        const auto note = [this, last](std::string_view what) {
            return
                [this, last, what](const HttpAnswer*) { told.push_back(fmt::format("{} {}", last, what)); };
        };
        SystemNetManager::Request("http://127.0.0.1:1/" + last, std::move(data), note("arrived"),
                                  note("failed"));
    }
    std::optional<HttpAnswer> Answer(const HttpRequest& request) override {
        // A request without a body is noted as "GET", which tells it apart from one that sends
        // form fields.
        bodies.push_back(request.body.value_or("GET"));
        const std::string last = request.url.substr(request.url.rfind('/') + 1);
        if (last == "silent") return std::nullopt;
        const std::int32_t status = std::stoi(last);
        // Statuses below 400 count as arrived and the rest as protocol errors, so "204" succeeds
        // and "500" fails.
        if (status < 400) return HttpAnswer{.status = status, .body = "fine"};
        return HttpAnswer{HttpResult::ProtocolError, last, status, {}};
    }
    std::vector<std::string> bodies;
    std::vector<std::string> told;
};

TEST_F(Transport, AFailedExchangeHoldsUpTheOthersUntilItIsRetriedOrRemoved) {
    Ask("200", {{"data", "a b"}, {"compress", "1"}});
    Ask("500");
    Ask("204");
    EXPECT_THAT(bodies, ElementsAre("data=a%20b&compress=1"));
    // There is nothing to retry while the exchange is still under way, so the queue stays as it
    // is.
    EXPECT_FALSE(SystemNetManager::RetryFailedConnection());  // still on its way
    Frames(6);
    EXPECT_THAT(told, ElementsAre("200 arrived", "500 failed"));
    EXPECT_TRUE(SystemNetManager::RetryFailedConnection());
    Frames(2);
    EXPECT_TRUE(SystemNetManager::RemoveFailedConnection());
    Frames(3);
    // The retry fails a second time and is told again. Only removing the exchange lets 204 go out,
    // which makes three bodies of "GET": two for 500 and one for 204.
    EXPECT_THAT(told, ElementsAre("200 arrived", "500 failed", "500 failed", "204 arrived"));
    EXPECT_THAT(bodies, ElementsAre("data=a%20b&compress=1", "GET", "GET", "GET"));
    EXPECT_FALSE(SystemNetManager::HasCurrentConnection());
}

TEST_F(Transport, ATimeLimitCountsGameTime) {
    const Ref connection =
        NewObject<HttpConnection>(SystemNetManager::instance(), "http://127.0.0.1:1/silent");
    // Starts as true, so it turns false only if the failure callback really runs and is given no
    // answer.
    bool hasAnswer = true;
    connection->SetOnFail([&](const HttpAnswer* answer) { hasAnswer = answer != nullptr; });
    connection->SetTimeout(2);
    connection->SendRequest();
    // The 90 frames at scale 0 use up none of the two seconds. The 62 frames at scale 1 do.
    clock().SetTimeScale(0);
    Frames(90);
    EXPECT_FALSE(connection->isError());
    clock().SetTimeScale(1);
    Frames(62);
    EXPECT_TRUE(connection->isError());
    EXPECT_FALSE(hasAnswer);
}

TEST_F(Transport, ASilentServerIsGivenUp) {
    Ask("silent");
    Frame(HttpConnection::LONGEST_WAIT + 1);
    Frame();
    EXPECT_THAT(told, ElementsAre("silent failed"));
}

TEST(GameURLParam, ReadsTheQueryOfAPage) {
    const GameURLParam param = GameURLParam::FromQuery("enableGuest=1&broken&searchID=a7");
    EXPECT_TRUE(param.enableGuest());
    // The part without "=" is dropped, and the "1" has been read as true because the field is a
    // flag.
    EXPECT_EQ(param.ToJSON(), R"({"enableGuest":true,"searchID":"a7"})");
}

}  // namespace
}  // namespace Kd521

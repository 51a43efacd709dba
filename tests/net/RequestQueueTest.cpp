/*
 * Checks the order in which the connection manager sends calls and tells their callers. A call
 * goes out at once if nothing is under way, and otherwise waits until the one before it has been
 * answered. The fixture writes each callback into `told`, and the tests compare this with the
 * calls the scripted server has noted. Failures hold the queue until Retry is called, except for
 * errors that are left to the caller.
 */
#include "net/GameResponseParam.h"
#include "tests/net/NetTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using Manager = GameConnectionManager;
using testing::ElementsAre;

// Notes what a caller is told.
class RequestQueue : public NetTest {
protected:
    // Copies the name, because the callback runs frames later. An answer that is missing, one with
    // an error and a good one each leave a different note.
    RequestResultCallback Told(std::string name) {
        return [this, name](GameResponseParam answer) {
            told.push_back(name + (!answer ? " none" : answer.isError() ? " error" : " success"));
        };
    }
    Callback<> Failed(std::string name) {
        return [this, name] { told.push_back(name + " failed"); };
    }
    std::vector<std::string> told;
};

TEST_F(RequestQueue, SendsOneCallAtATimeInOrder) {
    Manager::GetMyData([this](GameResponseParam) {
        told.push_back("first");
        // Made inside a callback while "second" already waits, so it goes to the end of the queue
        // and is sent last.
        Manager::GetGift(Told("inner"));
    });
    Manager::GetMyData(Told("second"));
    EXPECT_THAT(Codes(), ElementsAre(GET_MY_DATA));  // in the frame in which it was made
    EXPECT_TRUE(Manager::HasRequest(GET_MY_DATA));
    EXPECT_EQ(Manager::GetCurrentConnectionStr(), "GET_MY_DATA");

    Frame();
    // The first answer and the next sending fall into different frames: after this frame there is
    // still one call, after the following one there are two.
    EXPECT_THAT(told, ElementsAre("first"));
    EXPECT_EQ(calls.size(), 1u);
    Frame();
    EXPECT_EQ(calls.size(), 2u);
    Frames(5);
    EXPECT_THAT(told, ElementsAre("first", "second success", "inner success"));
    EXPECT_THAT(Codes(), ElementsAre(GET_MY_DATA, GET_MY_DATA, GET_GIFT));
    EXPECT_FALSE(Manager::IsConnecting());
    EXPECT_EQ(Manager::GetCurrentConnectionStr(), "");
}

TEST_F(RequestQueue, PausesAfterAPlayUpdateWhenACallWaits) {
    Manager::PlayUpdate("play", nullptr, 1, {});
    Manager::GetGift({});
    Frames(2);
    EXPECT_TRUE(Manager::IsWaitingNextConnect());
    // The pause outlasts a frame of 1.1 seconds and ends within the next 0.2, when GET_GIFT is
    // sent.
    Frame(1.1);
    EXPECT_EQ(calls.size(), 1u);
    Frame(0.2);
    EXPECT_THAT(Codes(), ElementsAre(PLAY_UPDATE, GET_GIFT));
    EXPECT_FALSE(Manager::IsWaitingNextConnect());
}

TEST_F(RequestQueue, AddsATransactionIDWhereOneIsNeeded) {
    JsonConverter param(R"({"transactionID": "old"})");
    Manager::CollectChipResult(param, {});
    Manager::GetGameSettingAsync();
    Frames(3);
    // The caller's "old" has been replaced by a new ID of 20 characters. The second call needs
    // none, so its parameters stay empty.
    EXPECT_EQ(calls[0].param.Get<std::string>("transactionID").size(), 20u);
    EXPECT_EQ(calls[1].param.ToJSON(), "{}");
}

TEST_F(RequestQueue, TriesSevenTimesThenAsksThePlayer) {
    int broken = 7;
    // The count drops before it is tested for evenness: 7 becomes 6 and gives "garbage", 6 becomes
    // 5 and gives "cut", and so on. After seven failures of both kinds the eighth try succeeds.
    script = [&](const Call&) { return broken-- > 0 ? broken % 2 ? "cut" : "garbage" : R"({"result": {}})"; };
    Manager::CollectChipResult(5, Told("chips"));
    Frames(20);
    EXPECT_EQ(calls.size(), 7u);
    // The caller is not told while the player can still decide, and the call keeps its place in
    // the queue.
    EXPECT_TRUE(told.empty());
    EXPECT_TRUE(Manager::IsConnecting());

    Manager::Retry();
    Frames(3);
    EXPECT_THAT(told, ElementsAre("chips success"));
    for (const Call& call : calls) {  // the server must know it for the same call
        EXPECT_EQ(call.id, calls[0].id);
        EXPECT_EQ(call.param, calls[0].param);
        EXPECT_EQ(call.verify, calls[0].verify);
    }
}

TEST_F(RequestQueue, AsksThePlayerAfterOneTryOfASilentServer) {
    script = [](const Call&) { return "silent"; };
    Manager::CollectChipResult(5, Told("chips"));
    // One frame as long as the longest wait stands in for the many short ones. Unlike a broken
    // connection, a silent one is not tried again by itself, as each try would cost this wait
    // anew.
    Frame(HttpConnection::LONGEST_WAIT);
    Frames(3);
    EXPECT_EQ(calls.size(), 1u);

    script = [](const Call&) { return R"({"result": {}})"; };
    Manager::Retry();
    Frames(3);
    EXPECT_THAT(told, ElementsAre("chips success"));
}

TEST_F(RequestQueue, LeavesAnEntrustedErrorToTheCaller) {
    script = [](const Call& call) {
        return call.code == GET_GIFT ? R"({"error": {"code": 7, "reaction": 4}})" : R"({"result": {}})";
    };
    // Reaction 4 leaves the error to the caller: the failure callback comes first, then the error
    // answer, and the next call follows without a Retry.
    Manager::SendRequest(GET_GIFT, Told("gift"), Failed("gift"));
    Manager::GetMyData(Told("data"));
    Frames(4);
    EXPECT_THAT(told, ElementsAre("gift failed", "gift error", "data success"));
}

}  // namespace
}  // namespace Kd521

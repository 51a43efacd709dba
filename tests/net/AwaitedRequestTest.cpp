/*
 * Sends requests alone, in batches and combined into one call, and watches how their waits end.
 * For each call "script" picks the scripted server's answer, and "calls" keeps what was sent.
 * Results come back along two paths: the callback given to a request, and the handle returned by
 * the manager, which has done() and result(). Nothing is answered until frames run, and the
 * manager is reached through static calls, so requests under way share its progress and retry
 * state. The last tests use the same path for notices and maintenance terms.
 */
#include "net/ApiCombinedRequest.h"
#include "net/WorkNoticeInfo.h"
#include "tests/net/NetTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using AsyncManager = AsyncNetworkManager;
using testing::ElementsAre;

using GiftRequest = ApiRequest<GET_GIFT, JsonConverter>;
using SpecialGiftRequest = ApiRequest<GET_SPECIAL_GIFT, JsonConverter>;  // carries a transaction id
using ItemRequest = ApiRequest<GET_USER_ITEM_LIST, JsonConverter>;

class AwaitedRequest : public NetTest {
protected:
    // Notes the name when the callback is run, with " none" added when the result is empty, so
    // that order, repetition and failure can all be read from "told".
    Callback<JsonConverter> Told(std::string name) {
        return [this, name](JsonConverter result) { told.push_back(name + (result ? "" : " none")); };
    }
    std::vector<std::string> told;
};

TEST_F(AwaitedRequest, RunSideBySideAndEndEachForItself) {
    const Ref slow = NewObject<GiftRequest>(Told("gift"));
    // A "silent" call gets no answer at all, which keeps the gift request on its way while the
    // other one ends.
    script = [](const Call& call) { return call.code == GET_GIFT ? "silent" : R"({"result": {}})"; };
    const auto first = AsyncManager::SendRequestAsync(slow);
    const auto second = AsyncManager::SendRequestAsync(NewObject<ItemRequest>(Told("items")));
    // Both calls have gone out before any frame has run.
    EXPECT_THAT(Codes(), ElementsAre(GET_GIFT, GET_USER_ITEM_LIST));
    Frames(2);
    EXPECT_THAT(told, ElementsAre("items"));
    EXPECT_TRUE(second.done() && second.result());  // no caller waits for the requests of another
    // One of two has ended. The finished request still counts, and is still listed below, as long
    // as another is on its way.
    EXPECT_EQ(AsyncManager::GetConectionProgress(), std::pair(1, 2));
    EXPECT_THAT(AsyncManager::GetCurrentRequestCodes(), ElementsAre(GET_GIFT, GET_USER_ITEM_LIST));

    // This answer has no result, so the gift's callback gets an empty one, yet the wait ends all
    // the same. Only a call sent anew can get it, since the first was left silent.
    script = [](const Call&) { return R"({"code": 12})"; };
    AsyncManager::RetryConnection();
    Frames(3);
    EXPECT_THAT(told, ElementsAre("items", "gift none"));
    EXPECT_TRUE(first.done());
    EXPECT_FALSE(AsyncManager::IsConnecting());
}

TEST_F(AwaitedRequest, AFailureStopsAllUntilTheyAreSentAgainAsTheSameCalls) {
    script = [](const Call& call) { return call.code == GET_GIFT ? "cut" : "silent"; };
    const auto done = AsyncManager::SendRequestsAsync(
        {NewObject<SpecialGiftRequest>(Told("special")), NewObject<GiftRequest>(Told("gift"))});
    Frames(2);
    // The "cut" gift call asks for a retry. The batch stays open meanwhile, because neither of its
    // members has ended.
    EXPECT_TRUE(AsyncManager::NeedsRetry());
    EXPECT_FALSE(done.done());

    script = [](const Call&) { return R"({"result": {}})"; };
    AsyncManager::RetryConnection();
    AsyncManager::RetryConnection();  // also while they are on their way
    Frames(3);
    EXPECT_THAT(told, ElementsAre("special", "gift"));
    EXPECT_TRUE(done.result());
    // Each retry sends both members again, so six calls go out, yet each callback ran just once.
    EXPECT_THAT(Codes(), ElementsAre(GET_SPECIAL_GIFT, GET_GIFT, GET_SPECIAL_GIFT, GET_GIFT, GET_SPECIAL_GIFT,
                                     GET_GIFT));
    // calls[2] is the first repeat of calls[0]. It keeps the transaction id and the response key,
    // so that the server can tell a repeat from a new request.
    EXPECT_EQ(calls[2].param.Get<std::string>("transactionID"),
              calls[0].param.Get<std::string>("transactionID"));
    EXPECT_EQ(calls[2].verify.Get<std::string>("responseKey"),
              calls[0].verify.Get<std::string>("responseKey"));
}

TEST_F(AwaitedRequest, AGivenUpRequestEndsItsWaitAndNoOther) {
    script = [](const Call& call) {
        // An error with this reaction is left to the caller: the request is given up instead of
        // waiting for a retry.
        if (call.code == GET_GIFT) return R"({"error": {"code": 7, "reaction": 4}})";
        return call.code == GET_USER_ITEM_LIST ? "silent" : R"({"result": {}})";
    };
    const auto other = AsyncManager::SendRequestAsync(NewObject<ItemRequest>(Told("items")));
    const Ref gift = NewObject<GiftRequest>(Told("gift"));
    const auto batch =
        AsyncManager::SendRequestsAsync({gift, NewObject<SpecialGiftRequest>(Told("special"))});
    Frames(3);
    // One member given up makes the result of the whole batch false, although the other succeeded
    // and its callback ran. The given-up request runs no callback.
    EXPECT_TRUE(batch.done() && !batch.result());
    EXPECT_EQ(gift->GetConnectionStatus(), ConnectionStatus::Removed);
    EXPECT_THAT(told, ElementsAre("special"));
    EXPECT_FALSE(other.done());
    // Three requests were sent, but the removed one no longer counts: the special gift has ended
    // and the item list is still open, which gives 1 of 2.
    EXPECT_EQ(AsyncManager::GetConectionProgress(), std::pair(1, 2));
    EXPECT_FALSE(AsyncManager::NeedsRetry());
}

TEST_F(AwaitedRequest, ServerErrorsAreReportedButNotThoseOfReports) {
    // Fails every call, the reports included. If failed reports were reported in turn, the codes
    // would go on growing; after ten frames there are one gift call and three reports.
    script = [](const Call&) { return R"({"error": {"code": 0, "reaction": 1}})"; };
    AsyncManager::SendRequestAsync(NewObject<GiftRequest>());
    Frames(10);
    EXPECT_THAT(Codes(),
                ElementsAre(GET_GIFT, SEND_1000_ERROR_LOG, SEND_1000_ERROR_LOG, SEND_1000_ERROR_LOG));
    const SendClientLogRequestParam log = calls[1].param.As<SendClientLogRequestParam>();
    EXPECT_EQ(log.title(), "SERVER_ERROR_1000");
    EXPECT_EQ(log.logs()[0].ToJSON(), R"({"request Code":"GET_GIFT","retry Count":"None"})");

    calls.clear();
    script = [](const Call&) { return R"({"error": {"code": 0, "reaction": 4}})"; };
    AsyncManager::SendRequestAsync(NewObject<GiftRequest>());
    Frames(3);
    EXPECT_THAT(Codes(), testing::Contains(SEND_1000_ERROR_LOG)) << "also one that is left to the caller";
}

TEST_F(AwaitedRequest, SeveralInOneCallEachGetTheirAnswer) {
    // The request that carries a transaction id is refused as a member, already when the combined
    // request is built.
    EXPECT_THROW(NewObject<ApiCombinedRequest>(ApiCombinedRequest::Members{NewObject<SpecialGiftRequest>()}),
                 ArgumentError);
    script = [](const Call&) {
        // Answers belong to members by position. The first has code 55, so the gift gets an empty
        // result although a "result" is present; the second has code 3 and reaches the item list.
        return R"({"resultList": [{"code": 55, "result": {}}, {"code": 3, "result": {}}]})";
    };
    std::vector<GameRequestCode::ID> sent;
    gameHooks.requestSent = [&](GameRequestCode::ID code) { sent.push_back(code); };
    AsyncManager::SendRequestAsync(NewObject<ApiCombinedRequest>(ApiCombinedRequest::Members{
        NewObject<GiftRequest>(Told("gift")), NewObject<ItemRequest>(Told("items"))}));
    Frames(2);
    EXPECT_THAT(told, ElementsAre("gift none", "items"));
    // The hook is told the codes of the members, in their order, and not a code for the combined
    // call.
    EXPECT_THAT(sent, ElementsAre(GET_GIFT, GET_USER_ITEM_LIST));
}

TEST_F(AwaitedRequest, TheNoticeIsAskedForOnceAnHour) {
    WorkNoticeInfo notice;
    script = [](const Call&) { return R"({"result": {"enable": true, "message": "Hello"}})"; };
    AsyncManager::SendRequestAsync(notice.CreateNoticeInfoApi({}));
    Frames(2);
    EXPECT_EQ(notice.serverNotice().message(), "Hello");
    // Within the hour after an answer no request is made at all, so the returned reference is
    // empty.
    EXPECT_FALSE(notice.CreateNoticeInfoApi({}));

    clock().SetUtcTicks(clock().utcTicks() + TimeUtil::NSEC_HOUR);
    // An answer that enables nothing keeps the old message, but it still starts a new hour.
    script = [](const Call&) { return R"({"result": {"enable": false}})"; };
    AsyncManager::SendRequestAsync(notice.CreateNoticeInfoApi({}));
    Frames(2);
    EXPECT_EQ(notice.serverNotice().message(), "Hello");
    EXPECT_FALSE(notice.CanUpdateNotice());

    // One that says when it ends is gone then, and the next may be asked for at once.
    const std::int64_t now = TimeUtil::unixTime(), minute = 60'000;
    // The end is given in milliseconds, here now + 60,000. Moving the clock on by exactly one
    // minute reaches it, and the notice is already gone at that moment.
    notice.SetServerNotice(NoticeInfoResponseParam(
        fmt::format(R"({{"enable": true, "message": "Sale", "end": {}}})", now + minute)));
    EXPECT_EQ(notice.serverNotice().message(), "Sale");
    EXPECT_FALSE(notice.CanUpdateNotice());
    clock().SetUtcTicks(clock().utcTicks() + TimeUtil::NSEC_MINUITE);
    EXPECT_FALSE(notice.serverNotice());
    EXPECT_TRUE(notice.CanUpdateNotice());

    // A clock that is wrong hides none, and setting it back holds up none.
    notice.SetServerNotice(NoticeInfoResponseParam(
        fmt::format(R"({{"enable": true, "message": "Today", "end": {}}})", now - minute)));
    // The clock has moved on a minute since "now" was read, so this end already lay two minutes
    // back when the notice came. It is shown nevertheless.
    EXPECT_EQ(notice.serverNotice().message(), "Today");
    EXPECT_FALSE(notice.CanUpdateNotice());
    // The last update now lies in the future; waiting for an hour to pass after it would block the
    // next request for a day and more.
    clock().SetUtcTicks(clock().utcTicks() - TimeUtil::NSEC_DAY);
    EXPECT_TRUE(notice.CanUpdateNotice());
}

TEST_F(AwaitedRequest, TheMaintenanceTermStaysUntilThereIsANewOne) {
    WorkTerm term;
    int told = 0;
    // Only the first answer holds a term. The empty result and the error leave it as it was, but
    // the callback still runs after each of the three, so whoever waits for it goes on.
    for (const char* const answer : {R"({"result": {"maintenance": {"start": 1, "end": 2}}})",
                                     R"({"result": {}})", R"({"error": {"code": 7, "reaction": 4}})"}) {
        script = [answer](const Call&) { return answer; };
        term.UpdateMaintenanceTerm([&] { ++told; });
        Frames(3);
        EXPECT_EQ(term.sersverMaintenanceTerm().end(), 2) << answer;
    }
    EXPECT_EQ(told, 3);
}

}  // namespace
}  // namespace Kd521

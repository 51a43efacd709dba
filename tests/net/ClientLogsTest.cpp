/*
 * Checks what the game tells others about itself: client logs, exception reports, unreadable JSON
 * fields, purchase events and launch timelines. Most tests trigger a report, let frames run so
 * that it goes out, and read it back from the recorded calls. What a log says about the player and
 * the game comes from gameHooks, so the hooks must be set before the log is made. The exception
 * handler and the JSON failure list remember earlier faults, which makes the order of steps within
 * a test matter. The last tests look at plain log records and send nothing.
 */
#include "engine/device/ServiceDesk.h"
#include "net/AttributionUtility.h"
#include "net/ExceptionLog.h"
#include "net/GameResponseParam.h"
#include "tests/net/NetTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using Manager = GameConnectionManager;
using testing::ElementsAre;

class ClientLogsTest : public NetTest {
protected:
    // Uses at(), so asking for a report that was not sent throws instead of reading past the end.
    SendClientLogRequestParam Log(std::size_t i) const {
        return calls.at(i).param.As<SendClientLogRequestParam>();
    }
};

TEST_F(ClientLogsTest, TellWhoReportsAndWhatIsPlayed) {
    gameHooks.account = [] { return GameHooks::Account{.userID = "u"}; };
    gameHooks.localSearchID = [] { return "device"; };
    gameHooks.versionCode = [] { return 33; };
    gameHooks.slotPlay = [] { return GameHooks::SlotPlay{"play", "stage", "Slot"}; };
    // Sent before the scene and the player's id are known: the log falls back to the device's id
    // and leaves the play empty, even though slotPlay is already set.
    Manager::SendClientLog(ClientLogCode::ID::NOT_MATCH_CHIPS, "by 5", {});
    gameHooks.sceneName = [] { return "SlotScene"; };
    gameHooks.searchID = [] { return "player"; };
    Manager::SendClientSlotLog(ClientLogCode::ID::ADS_SERVICE_NOT_SUPPORTED, {});
    Frames(5);

    EXPECT_THAT(Codes(), ElementsAre(SEND_CLIENT_LOG, SEND_CLIENT_SLOT_LOG));
    EXPECT_EQ(Log(0).title(), "NOT_MATCH_CHIPS");
    // Built from the code's number, its fixed text and the detail given by the caller.
    EXPECT_EQ(Log(0).message(), "2005 : チップが一致しない, by 5");
    EXPECT_EQ(Log(0).searchID(), "device");
    EXPECT_EQ(Log(0).playID(), "");
    // The last part is the version code from the hook, 33.
    EXPECT_EQ(Log(0).client().ver().str(), "2.9.1.33");
    EXPECT_THAT(Log(1).message(), testing::StartsWith("2015 : "));
    EXPECT_EQ(Log(1).searchID(), "player");
    EXPECT_EQ(Log(1).playID() + Log(1).stageID() + Log(1).slotName(), "playstageSlot");
    // Names the call that went out before this one, not the log's own code.
    EXPECT_EQ(Log(1).request(), "SEND_CLIENT_LOG");
}

TEST_F(ClientLogsTest, WithoutANetworkNothingIsSent) {
    Game::current().devices().desk->Script("network", "Off");
    std::vector<std::string> told;
    Manager::SendClientLog(ClientLogCode::ID::TEST, JsonConverter(),
                           [&](GameResponseParam answer) { told.push_back(answer ? "answer" : "none"); });
    // Unlike the client log above, which calls back with an empty answer, an exception log without
    // a network does not call back at all.
    Manager::SendClientExceptionLog(ExceptionLogDetailParam(),
                                    [&](GameResponseParam) { told.push_back("never"); });
    Frames(3);
    EXPECT_THAT(told, ElementsAre("none"));
    EXPECT_TRUE(calls.empty());
}

TEST_F(ClientLogsTest, AnExceptionIsReportedOnce) {
    const auto handler = Add<ExceptionLogHandler>();
    // Both the text and the trace must be new. Row 2 repeats the text of row 1 but still leaves
    // trace "b" behind, which silences row 3. Row 3 does not use up its own text, so the same
    // "StateError: closed" is reported in the last row with trace "d". A plain error is not an
    // exception and is skipped.
    const struct {
        const char* text;
        const char* trace;
        LogLevel level;
        bool isReported;
    } rows[] = {
        {"ArgumentError: no such reel", "a", LogLevel::Exception, true},
        {"ArgumentError: no such reel", "b", LogLevel::Exception, false},
        {"StateError: closed", "b", LogLevel::Exception, false},
        {"only a note", "c", LogLevel::Error, false},
        {"Cancelled: the wait was cancelled", "c", LogLevel::Exception, false},
        {"StateError: closed", "d", LogLevel::Exception, true},
    };
    for (const auto& row : rows) {
        calls.clear();
        handler->HandleException(row.text, row.trace, row.level);
        Frames(3);
        EXPECT_EQ(calls.size(), row.isReported ? 1u : 0u) << row.text << row.trace;
    }
    // The loop clears the calls before each row, so this is the report of the last one. The title
    // is the part of the text before the colon.
    EXPECT_EQ(Log(0).title(), "StateError");

    gameHooks.canSendFirstLaunchFailedLog = [] { return true; };
    handler->HandleException("FormatError: damaged", "e", LogLevel::Exception);
    Frames(5);
    // The report of the last row is still at index 0, so index 2 is the second call after it:
    // beside its normal report, the exception gives one for the failed launch.
    EXPECT_EQ(Log(2).title(), "FIRST_LAUNCH_FAILED");
    EXPECT_EQ(Log(2).logs()[0].As<FirstLaunchFailedLogParam>().error().Get<std::string>("stackTrace"), "e");
}

// Two different faults take turns in every frame, so comparing each with just the one before it
// would not stop the flood. A request made after 100 such frames must still be answered.
TEST_F(ClientLogsTest, FaultsOfEveryFrameDoNotHoldUpThePlayer) {
    struct First : Component {
        void FrameUpdate() override { throw ArgumentError("one"); }
    };
    struct Second : Component {
        void FrameUpdate() override { throw StateError("another"); }
    };
    LogCatcher log;
    Add<ExceptionLogHandler>();
    Add<First>();
    Add<Second>();
    Frames(100);
    bool isAnswered = false;
    Manager::GetMyData([&](GameResponseParam) { isAnswered = true; });
    Frames(30);
    EXPECT_TRUE(isAnswered);
}

TEST_F(ClientLogsTest, UnreadableFieldsAreReportedTogetherAndWithoutSecrets) {
    Add<ExceptionLogHandler>();
    const JsonConverter record(R"({"chips": "many", "inner": [{"guestUserToken": "secret"}]})");
    // Reading a text as a number does not throw here; the failure is noted under the key, and the
    // sender later collects it together with "rank" from another record.
    record.Get<std::int32_t>("chips");
    JsonConverter(R"({"rank": "first"})").Get<std::int32_t>("rank");
    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    ExceptionLogSender::SendJsonConvertExceptionLogIfNeeded();
    Frames(3);
    // The report was refused by the server, so the noted failures are kept for another try.
    EXPECT_TRUE(ExceptionLogSender::CanSendLogForJson());  // not received

    script = [](const Call&) { return R"({"result": {}})"; };
    ExceptionLogSender::SendJsonConvertExceptionLogIfNeeded();
    // Comes while the second report is on its way. The success of that report must clear only what
    // it carried, so "gems" waits for the third one.
    ExceptionLogSender::AddFailedJsonKey("gems", "CastError: late");
    Frames(3);
    const JsonConverter detail = Log(1).logs()[0];
    EXPECT_EQ(Log(1).title(), "Json Convert Failed");
    EXPECT_EQ(detail.Get<std::string>("chips"), "FormatError");
    EXPECT_EQ(detail.Get<std::string>("rank"), "FormatError");
    // The record a field came from is sent along under the key plus "Source". The token is masked
    // even though it lies deeper, inside an array.
    EXPECT_EQ(detail.Get<std::string>("chipsSource"),
              R"({"chips":"many","inner":[{"guestUserToken":"***"}]})");

    ExceptionLogSender::SendJsonConvertExceptionLogIfNeeded();
    Frames(3);
    EXPECT_EQ(Log(2).logs()[0].Get<std::string>("gems"), "CastError");
    EXPECT_FALSE(Log(2).logs()[0].ContainsKey("chips"));
    EXPECT_FALSE(ExceptionLogSender::CanSendLogForJson());
}

TEST_F(ClientLogsTest, MarketingHearsOfPurchases) {
    struct Product {
        float priceUSD() const { return 4.99F; }
    };
    // Any type with a priceUSD() will do, so a local struct can stand for a product.
    AttributionPurchaseBundleEventTracker::Track(Product());
    AttributionStageStartEventTracker::Track();
    const auto& service = dynamic_cast<LocalAttribution&>(*Game::current().devices().attribution);
    ASSERT_EQ(service.events().size(), 2u);
    // The price is widened from float, and double{4.99F} is not equal to the double 4.99; the
    // expected value therefore takes the same way.
    EXPECT_EQ(service.events()[0].revenue, std::pair(double{4.99F}, std::string("USD")));
    EXPECT_EQ(service.events()[0].transactionID.size(), 32u);
    EXPECT_NE(service.events()[0].transactionID, service.events()[1].transactionID);
}

TEST(LaunchLogsTest, ATimedStepTellsWhatItDoesAndThenHowLongItTook) {
    const GameMainLaunchLogParam main;
    // A handle on the record inside "main", not a copy: the start set through it shows in
    // main.launchTime() below.
    NanoTermLogParam step = main.launchTime();
    EXPECT_EQ(step.ToJSON(), R"({"message":"Not Yet"})");
    const std::int64_t start = DateTime(2026, 1, 31, 10, 0, 0).ticks();
    step.set_start(start);
    EXPECT_EQ(main.launchTime().message(), "Setting up");
    // 65 seconds give "00:01:05". With an end set, the times replace the message in the JSON.
    step.set_end(start + 65 * TimeUtil::NSEC_SECOND);
    EXPECT_EQ(step.ToJSON(),
              R"({"startStr":"01/31/2026 10:00:00","endStr":"01/31/2026 10:01:05","termStr":"00:01:05"})");
}

TEST(LaunchLogsTest, OnlyATimelineWithinSixMinutesIsReported) {
    // An unfinished "Setting up" holds the log back, while "No need" counts as settled. The limit
    // is exclusive: a login of 359 seconds is sent, one of 360 is not. In the last row the login
    // takes a second, but the check at 10:06:00 is itself 360 seconds after the start.
    const struct {
        const char* start;
        const char* check;
        int login;
        bool isSent;
    } rows[] = {
        {"Setting up", "Checking", 1, false},
        {"01/31/2026 10:00:00", "No need", 359, true},
        {"01/31/2026 10:00:00", "No need", 360, false},
        {"01/31/2026 10:00:00", "01/31/2026 10:06:00", 1, false},
    };
    for (const auto& row : rows) {
        LoginLogParam log;
        log.set_systemMainInitTime(row.start);
        log.gameMain().set_facebookLoginCheckTime(row.check);
        const std::int64_t start = DateTime(2026, 1, 31, 10, 0, 0).ticks();
        NanoTermLogParam login = log.gameMain().userData().gift();
        login.set_start(start);
        login.set_end(start + row.login * TimeUtil::NSEC_SECOND);
        EXPECT_EQ(log.CanSendLog(), row.isSent) << row.start << row.check << row.login;
    }
}

TEST(ProfilerParamTest, ShowsSizesInKilobytes) {
    // A kilobyte is 1024 bytes here: 1,536,000 / 1024 = 1,500 and 3,072,000 / 1024 = 3,000, which
    // makes 50.0%.
    EXPECT_EQ(ProfilerParam({1'536'000, 3'072'000}).mono(), "mono: 1,500/3,000 kb(50.0%)");
}

}  // namespace
}  // namespace Kd521

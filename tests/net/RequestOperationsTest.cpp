/*
 * Checks the named operations of the connection manager from both ends. Going out, each operation
 * must produce the right request code and parameters, as the scripted server reads them. Coming
 * back, the server's answer must reach the right callback as the caller's own record type, or end
 * an awaited call with its result. Operations that show a waiting overlay must also hold their
 * callback until the overlay has closed.
 */
#include "net/GameResponseParam.h"
#include "tests/net/NetTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using Manager = GameConnectionManager;
using testing::ElementsAre;

// Begins at 2 so that name and number differ from a plain count; the ranking call sends the name,
// "GROUP".
ENUM(GroupType, GROUP = 2, WORLD)

class PrizeParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    JSON_FIELD(std::int32_t, chips)
};

class RequestOperationsTest : public NetTest {};

TEST_F(RequestOperationsTest, AskWhatTheServerUnderstands) {
    // Fills in the card when the caller of SaveUserEditableProfileData gives none.
    gameHooks.favoriteCardID = [] { return "card"; };
    // Each row holds a call, its code and its parameters as JSON text. The texts are compared
    // whole, so the order of the fields counts, and a value the caller leaves out must appear just
    // as it is sent, for example as null.
    const struct {
        std::function<void()> send;
        GameRequestCode::ID code;
        const char* param;
    } rows[] = {
        {[] { Manager::GetAllDailyMissionReward("day", {}, {}); }, GET_DAILY_MISSION_REWARD,
         R"({"dateID":"day","index":1,"isAll":true})"},
        {[] { Manager::GetDailyLeaderBoard({}); }, GET_LEADER_BOARD, R"({"isEvent":false,"eventID":""})"},
        {[] { Manager::SendGift({"fb"}, nullptr, "gift", {}); }, SEND_MESSAGE,
         R"({"fbIDs":["fb"],"type":1,"param":{"giftID":"gift"}})"},
        {[] { Manager::SaveUserEditableProfileData(std::nullopt, "slot", {}); },
         SAVE_USER_EDITABLE_PROFILE_DATA, R"({"favoriteCardID":"card","favoriteSlotID":"slot"})"},
        {[] { Manager::StageStart("stage", 2, {}); }, STAGE_START,
         R"({"id":"stage","missionIndex":2,"slotID":null,"scenario":null})"},
        {[] { Manager::GetEventRanking("event", GroupType::GROUP, {}); }, GET_EVENT_RANKING,
         R"({"eventID":"event","type":"GROUP"})"},
        {[] { Manager::UnBlockUserWithWaitForOrderAsync("friend"); }, BLOCK_USER,
         R"({"searchID":"friend","isReset":true})"},
        {[] { Manager::GetRewardedAdInfo({}); }, GET_REWARDED_AD_INFO, R"({"target":"all"})"},
        {[] { Manager::GetJsonDataAsync("atlas/atlasType", {}, {}); }, GET_JSON_DATA,
         R"({"filePath":"android/default/atlas/atlasType","isText":false})"},
        {[] { Manager::PurchaseStart("gems", true, {}); }, PURCHASE_START,
         R"({"productID":"gems","checkPurchasable":true,"currency":"USD","scene":null,"windowID":null,"windowName":null})"},
        {[] { Manager::LogHelpWindow("SlotScene"); }, LOG_OUTPUT,
         R"({"code":20,"option":{"scene":"SlotScene"}})"},
        {[] { Manager::FlagCheck(std::vector{3, 9}); }, FLAG_CHECK, R"({"indexes":[3,9]})"},
    };
    for (const auto& row : rows) {
        // Empties the list so that calls[0] belongs to this row.
        calls.clear();
        row.send();
        Frames(3);
        ASSERT_EQ(calls.size(), 1u) << row.param;
        EXPECT_EQ(calls[0].code, row.code);
        // Remove tells whether the field was there, so this checks that exactly the calls that
        // need a transaction ID have one. It must run before the comparison below, because the
        // rows leave the ID out.
        EXPECT_EQ(calls[0].param.Remove("transactionID"), GameRequestCode::IsRequiredTransactionID(row.code));
        EXPECT_EQ(calls[0].param.ToJSON(), row.param);
    }
}

TEST_F(RequestOperationsTest, GiveTheResultAsTheCallersRecord) {
    std::vector<std::string> told;
    // The three callbacks stand for three outcomes: isSuccess true gives the prize, isSuccess
    // false goes to the second, and an error with reaction 4 goes to the third without waiting for
    // a tap.
    const auto collect = [&] {
        Manager::CollectBonus([&](PrizeParam prize) { told.push_back(fmt::format("won {}", prize.chips())); },
                              [&](const PrizeParam&) { told.push_back("too early"); },
                              [&] { told.push_back("error"); });
        Frames(3);
    };
    script = [](const Call&) { return R"({"result": {"isSuccess": true, "chips": 7}})"; };
    collect();
    script = [](const Call&) { return R"({"result": {"isSuccess": false}})"; };
    collect();
    script = [](const Call&) { return R"({"error": {"code": 11, "reaction": 4}})"; };
    collect();
    EXPECT_THAT(told, ElementsAre("won 7", "too early", "error"));

    // The script still answers with an error. The awaited call must end with false and not stay
    // open.
    const auto refused = Manager::LikeProfileAsync("friend");
    Frames(3);
    EXPECT_TRUE(refused.done());
    EXPECT_FALSE(refused.result());
}

TEST_F(RequestOperationsTest, CallBackOnceTheWaitingOverlayHasClosed) {
    bool isOpen = false;
    Callback<> closing;
    gameHooks.openWaitForOrder = [&] { isOpen = true; };
    gameHooks.isWaitForOrderOpen = [&] { return isOpen; };
    // Keeps the closing callback and does not run it, so the test itself decides when the overlay
    // has finished closing.
    gameHooks.closeWaitForOrder = [&](Callback<> onClose, Callback<>) {
        isOpen = false;
        closing = onClose;
    };
    int told = 0;
    Manager::SaveCurConfigWithWaitForOrder([&](GameResponseParam) { ++told; });
    EXPECT_TRUE(isOpen);
    Frames(2);
    EXPECT_FALSE(isOpen);
    // The answer has arrived by now, but the caller is told only when the overlay reports that it
    // is closed.
    EXPECT_EQ(told, 0);
    closing();
    EXPECT_EQ(told, 1);

    Manager::SaveCurConfigWithWaitForOrder([&](GameResponseParam) { ++told; });
    // With nothing left to close there is no closing callback to wait for, so the caller must be
    // told directly.
    isOpen = false;  // somebody else has closed it
    Frames(3);
    EXPECT_EQ(told, 2);
}

}  // namespace
}  // namespace Kd521

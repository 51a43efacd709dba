// Cards, prizes and the card store, as the server gives them.
#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Days.h"

using namespace PjSystem;
using server::DAY;

namespace {

// Asks a server, through a client that has logged in, for cards, event prizes and the goods of the
// card store, and checks that nothing is given twice or out of its time. Tests put the player into
// a position with server.game().Set and move now, the time of the server, to get from one round of
// an event to the next. Gems, Items and Received ask the server anew at each call.
class CardServer : public ServerTest {
protected:
    CardServer() : ServerTest(1'736'244'000'000) { client.Login(); }  // 2025-01-07, in the Pirate Treasure

    std::int64_t Gems() {
        return client.Ask(GET_MY_DATA).Get<JsonDictionary>("core").Get<std::int64_t>("freeGem");
    }
    // The count of the first item in the list, or 0 if the list is empty.
    std::int64_t Items() {
        const auto items = client.Ask(GET_USER_ITEM_LIST).Get<JsonList<JsonDictionary>>("items");
        return items.empty() ? 0 : items.front().Get<std::int64_t>("count");
    }
    // More than a look: the request hands out the prizes that are due and names them, so a second
    // call finds none.
    std::string Received() {
        return client.Ask(UPDATE_EXCHANGE_PRIZE).Get<JsonList<std::string>>("receivedPrizeIDList").ToJSON();
    }

    TestClient client{settings, server.address()};
};

TEST_F(CardServer, PaysTheRewardOfACardOnce) {
    const std::string frog = R"({"cardID": "CARD_ID_frog"})";  // of stage 15, three gems
    const auto collect = [&] { return client.Ask(GET_CARD_REWARD, frog).Get<bool>("isSuccess"); };
    EXPECT_EQ(client.Ask(GET_CARD_INFO, frog).Get<std::string>("name"), "Prince Quentin");
    EXPECT_FALSE(collect()) << "the player does not have it";
    // Reaching the stage is what gives the card. Its reward can then be collected once, and the
    // three gems stay three.
    server.game().Set("stage", 15);
    EXPECT_TRUE(collect());
    EXPECT_FALSE(collect());
    EXPECT_EQ(Gems(), 3);
    EXPECT_TRUE(client.Ask(GET_CARD_INFO, frog).Get<bool>("rewarded"));
    EXPECT_EQ(client.Ask(GET_MY_DATA).Get<JsonDictionary>("cardRewards").ToJSON(), R"({"CARD_ID_frog":1})");
    const std::string chosen = R"({"favoriteCardID": "CARD_ID_frog", "favoriteSlotID": ""})";
    EXPECT_EQ(client.Ask(SAVE_USER_EDITABLE_PROFILE_DATA, chosen).Get<std::string>("favoriteCardID"),
              "CARD_ID_frog");
}

TEST_F(CardServer, GivesEachPrizeOnceInARoundOfItsEvent) {
    now = BeginOfPirates(now);
    // 350 items are enough for two prizes. The first is exchanged by hand, the second comes with
    // Received, and a refused request in between must not count, so that exchangeCount ends at 2.
    server.game().Set("ITEM_CITEM_0010", 350);
    const auto exchange = [](const char* id) { return fmt::format(R"({{"prizeID": "{}"}})", id); };
    EXPECT_EQ(client.Ask(EXCHANGE_PRIZE, exchange("PRIZE_0017_01")).Get<std::int64_t>("exchangeCount"), 1);
    for (const char* const id : {"PRIZE_0017_01", "PRIZE_0017_03", "PRIZE_0018_01"})
        EXPECT_EQ(client.Refusal(EXCHANGE_PRIZE, exchange(id)), ErrorCode::InvalidRequest) << id;
    EXPECT_EQ(Received(), R"(["PRIZE_0017_02"])");
    EXPECT_EQ(Received(), "[]");
    EXPECT_EQ(client.Ask(UPDATE_EXCHANGE_PRIZE).Get<std::int64_t>("exchangeCount"), 2);

    // The next round of the event: the items are back at 0, and the first prize can be won again
    // although it was given in the last round.
    now = BeginOfPirates(now + 12 * DAY);
    EXPECT_EQ(Received(), "[]");
    EXPECT_EQ(Items(), 0) << "it begins anew";
    server.game().Set("ITEM_CITEM_0010", 100);
    EXPECT_EQ(Received(), R"(["PRIZE_0017_01"])");

    const auto gifts = [&] { return client.Ask(GET_GIFT).Get<JsonList<JsonDictionary>>("gifts").size(); };
    const auto before = gifts();
    server.game().Set("ITEM_CITEM_0010", 350);
    // A login hands out what is due as well. The first prize of this round has already been given,
    // so 350 items add just one gift.
    client.Login();  // the game was closed at the machine
    EXPECT_EQ(gifts(), before + 1) << "the second prize, without a visit to the map";
    server.game().Set("ITEM_CITEM_0010", 1'500);
    // The items were collected while the event ran, so the two further prizes still come after its
    // end, and a second login adds nothing.
    now += 20 * DAY;  // after the end of the event
    client.Login();
    EXPECT_EQ(gifts(), before + 3);
    client.Login();
    EXPECT_EQ(gifts(), before + 3);
    now += 30 * DAY;
    EXPECT_EQ(gifts(), 1U) << "cards wait for ever";
}

TEST_F(CardServer, SellsByItsOwnPricesLimitsAndTerms) {
    // The ids in the order of the list, with a space after each one, also after the last.
    const auto ids = [&](const char* param) {
        std::string found;
        for (const JsonDictionary product :
             client.Ask(SHOP_LIST, param).Get<JsonList<JsonDictionary>>("shopList"))
            found += product.Get<std::string>("shopID") + " ";
        return found;
    };
    // False if the purchase went through, otherwise the code of the refusal.
    const auto buy = [&](const char* id) {
        return client.Refusal(SHOP_UPDATE, fmt::format(R"({{"shopID": "{}"}})", id));
    };
    EXPECT_EQ(ids("{}"), "CARD_0017 ");
    EXPECT_EQ(ids(R"({"type": "ANNIV_3RD"})"), "SPECIAL_02 SPECIAL_03 SPECIAL_04 ")
        << "and not what the event's best three win";

    server.game().Set("gems", 80);
    EXPECT_EQ(buy("SPECIAL_01"), ErrorCode::InvalidRequest);
    EXPECT_EQ(buy("SPECIAL_02"), ErrorCode::InvalidRequest) << "too dear";
    EXPECT_EQ(buy("CARD_0018"), ErrorCode::InvalidRequest) << "another event";
    // The one purchase that succeeds costs 40 of the 80 gems. Since 40 are left at the end, the
    // refused ones have cost nothing.
    EXPECT_FALSE(buy("SPECIAL_03"));
    EXPECT_EQ(buy("SPECIAL_03"), ErrorCode::InvalidRequest) << "once";
    EXPECT_EQ(Gems(), 40);
    // After ten days the offers close with the event: the list is empty, and asking for one by its
    // id does not help.
    now += 10 * DAY;
    EXPECT_EQ(ids(R"({"type": "ANNIV_3RD"})"), "");
    EXPECT_EQ(buy("SPECIAL_04"), ErrorCode::InvalidRequest);

    // Twelve days after the start the offers are back, but the card that was bought still lies in
    // the gift box and counts as owned.
    now += 2 * DAY;
    EXPECT_EQ(buy("SPECIAL_03"), ErrorCode::InvalidRequest)
        << "on sale again, but the first one waits in the gift box";
    now += 28 * DAY;
    EXPECT_TRUE(client.Ask(GET_GIFT).ToJSON().contains("CARD_ID_pig")) << "what was paid for waits for ever";
}

}  // namespace

// What the client asks for on its way into the lobby. Features that are not open yet have nothing to give.
#include "server/topics/UserRecord.h"

namespace server {
namespace {

constexpr std::int64_t HOUR = 3'600'000;
constexpr std::int64_t MOST_LOADING_CHIPS = 99'999'999;

// A gift that links can name, "?itemID=WELCOME". Each player gets it once.
constexpr std::string_view LINK_GIFT = "WELCOME";
constexpr std::int64_t LINK_GIFT_CHIPS = 50'000;

JsonValue GetStageEvents(Call&) {
    return Record({{"eventList", List()}});
}
JsonValue GetItems(Call&) {
    return Record({{"items", List()}});
}
JsonValue GetGifts(Call&) {
    return Record({{"gifts", List()}});
}
JsonValue GetSpecialGifts(Call& call) {
    return Record({{"gift", List()}, {"user", UserRecord(call)}});
}
JsonValue GetRewardedAds(Call&) {
    return Record({{"rewardedAdParam", List()}});
}
// Answers success only to the request that redeems the gift. A missing itemID, another name or a
// repeated request gets false and no chips, but is not refused.
JsonValue GetGiftLinkItem(Call& call) {
    bool is_new = false;
    if (call.param.Has("itemID") && call.param.Text("itemID") == LINK_GIFT) {
        // The table's primary key decides whether the gift is new: RETURNING yields a row only if
        // the INSERT really added one, so for a pair of account and item that is already there
        // Next() is false. No separate look beforehand is needed.
        is_new = call.world.database
                     .Query("INSERT OR IGNORE INTO redeemed_link (account, item) VALUES (?, ?) RETURNING account",
                            call.account.id, LINK_GIFT)
                     .Next();
    }
    if (is_new) AddFreeChips(call, LINK_GIFT_CHIPS);
    return Record({{"success", is_new}});
}

JsonValue GetFriendsChips(Call& call) {
    return Record({{"fromUsers", List()}, {"ITEM_FCHIP", 0}, {"balance", BalanceRecord(call.account)}});
}

// The roulette is always one interval away.
JsonValue GetTimeBonuses(Call& call) {
    // TIMEBONUS_INTERVAL is in hours and the clock in milliseconds: with 4, next is now +
    // 14'400'000. Nothing is stored, so the moment moves on with each request.
    const std::int64_t next = call.now + call.world.data.Parameter("TIMEBONUS_INTERVAL") * HOUR;
    return Record({
        {"paramList", List({Record({{"id", "LOGIN_RLT_DAILY"}, {"nextBonusTime", next}})})},
        {"now", call.now},
    });
}

// The client counts the coins that were caught while the game was loading.
JsonValue CollectLoadingChips(Call& call) {
    const std::int64_t chips = call.param.Int("chips");
    // Refused before the flag below is touched, so a count out of range does not use up the
    // player's one collection. Both 0 and MOST_LOADING_CHIPS itself are accepted.
    if (chips < 0 || chips > MOST_LOADING_CHIPS) throw Refusal{ErrorCode::InvalidRequest};
    // Reads and clears the permission in one step, so a repeated request adds nothing and still
    // gets the user record. A count of 0 uses the permission up, too.
    if (std::exchange(call.account.may_collect_loading_chips, 0) != 0) AddFreeChips(call, chips);
    return UserRecord(call);
}

JsonValue MarkInfoAsRead(Call& call) {
    // Marking the same info again changes nothing: the primary key of account and info makes the
    // second INSERT a conflict, which is ignored.
    call.world.database.Run("INSERT OR IGNORE INTO opened_info (account, info) VALUES (?, ?)",
                            call.account.id, call.param.Int("updateInfoID"));
    return UserRecord(call);
}

}  // namespace

Topic LobbyTopic() {
    using enum Operation::Is;
    return {
        {
            {4, "GET_MY_DATA", UserRecord},
            {12, "GET_GIFT", GetGifts},
            {26, "GET_SPECIAL_GIFT", GetSpecialGifts, Transaction},
            {28, "COLLECT_CHIP_RESULT", CollectLoadingChips, Transaction},
            {46, "MARK_AS_READ_UPDATE_INFO", MarkInfoAsRead},
            {47, "GET_USER_TIME_BONUS_LIST", GetTimeBonuses},
            {54, "GET_CURRENT_STAGE_EVENT", GetStageEvents},
            {55, "GET_USER_ITEM_LIST", GetItems},
            {66, "GET_CHIPS_FRIEND", GetFriendsChips, Transaction},
            {83, "GET_GIFT_LINK_ITEM", GetGiftLinkItem, Transaction},
            {86, "GET_REWARDED_AD_INFO", GetRewardedAds, Transaction},
        },
        {"CREATE TABLE IF NOT EXISTS opened_info (account INTEGER REFERENCES account, info INTEGER,"
         " PRIMARY KEY (account, info)) WITHOUT ROWID",
         "CREATE TABLE IF NOT EXISTS redeemed_link (account INTEGER REFERENCES account, item TEXT,"
         " PRIMARY KEY (account, item)) WITHOUT ROWID"},
    };
}

}  // namespace server

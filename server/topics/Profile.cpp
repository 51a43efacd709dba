// What players see of each other.
#include "server/Wallet.h"

namespace server {
namespace {

// What players choose to show of themselves.
struct Favorites {
    std::string card;
    std::string slot;

    JsonValue record() const { return Record({{"favoriteCardID", card}, {"favoriteSlotID", slot}}); }
};

Favorites FavoritesOf(Call& call, std::int64_t account) {
    auto row = call.world.database.Query("SELECT card, slot FROM favorite WHERE account = ?", account);
    return row.Next() ? Favorites{row.Text(0), row.Text(1)} : Favorites();
}

JsonValue SaveFavorites(Call& call) {
    call.world.database.Run("INSERT OR REPLACE INTO favorite (account, card, slot) VALUES (?, ?, ?)", call.account.id,
                            call.param.Text("favoriteCardID"), call.param.Text("favoriteSlotID"));
    return FavoritesOf(call, call.account.id).record();
}

JsonValue GetProfile(Call& call) {
    const auto player = call.world.accounts.FindBySearchID(call.param.Text("searchID"));
    if (!player) throw Refusal{ErrorCode::DataNotFound};
    const JsonValue no_medals = List({0, 0, 0});  // first, second and third places
    return Record({
        {"searchID", player->search_id},
        {"facebookID", player->social_id},
        {"name", player->name},
        {"stageNum", player->stage},
        {"vipLevel", VipRank(call.world.data, *player)},
        {"rankings", Record({{"DAILY", no_medals}, {"EVENT", no_medals}})},
        {"startDate", player->created},
        {"friendCount", 0},
        {"likeCount", 0},
        {"maxRound", 0},
        {"consecuitiveLoginDays", 0},
        {"totalLoginDays", 0},
        {"editableProps", FavoritesOf(call, player->id).record()},
        {"isFollowee", false},
        {"isFollower", false},
        {"isLiked", false},
        {"isBlocking", false},
        {"isBlocked", false},
    });
}

void DescribeProfile(Call& call, JsonValue& user) {
    const Favorites favorites = FavoritesOf(call, call.account.id);
    user.entries()->Put("favoriteCardID", favorites.card);
    user.entries()->Put("favoriteSlotID", favorites.slot);
    user.entries()->Put("likeCount", 0);
}

}  // namespace

Topic ProfileTopic() {
    return {
        {{50, "GET_USER_PROFILE_DATA", GetProfile}, {51, "SAVE_USER_EDITABLE_PROFILE_DATA", SaveFavorites}},
        {"CREATE TABLE IF NOT EXISTS favorite (account INTEGER PRIMARY KEY REFERENCES account, card TEXT, slot TEXT)"},
        {.user = DescribeProfile},
    };
}

}  // namespace server

// What players see of each other.
#include "server/Wallet.h"

namespace server {
namespace {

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
        {"editableProps", Record({{"favoriteCardID", ""}, {"favoriteSlotID", ""}})},
        {"isFollowee", false},
        {"isFollower", false},
        {"isLiked", false},
        {"isBlocking", false},
        {"isBlocked", false},
    });
}

void DescribeProfile(Call&, JsonValue& user) {
    user.entries()->Put("favoriteCardID", "");
    user.entries()->Put("favoriteSlotID", "");
    user.entries()->Put("likeCount", 0);
}

}  // namespace

Topic ProfileTopic() {
    return {{{50, "GET_USER_PROFILE_DATA", GetProfile}}, {}, {.user = DescribeProfile}};
}

}  // namespace server

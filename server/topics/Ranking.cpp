// Who wins the most: rankings of a day, of an event, and of small groups.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetGroupRanking(Call& call) {
    return Record({
        {"rankingType", ""},
        {"rankingID", call.param.Int("rankingID")},
        {"entrants", List()},
        {"groupRank", 0},
        {"start", 0},
        {"end", 0},
    });
}

JsonValue GetLeaderBoard(Call&) {
    return Record({{"groupRankingList", List()}});
}

JsonValue GetPastEvents(Call&) {
    return Record({{"eventList", List()}});
}

}  // namespace

Topic RankingTopic() {
    return {{
        {40, "GET_G_RANKING", GetGroupRanking},
        {60, "GET_LEADER_BOARD", GetLeaderBoard},
        {61, "GET_EVENT_RANKING", GetLeaderBoard},
        {99, "GET_EVENT_RANKING_HISTORY_LIST", GetPastEvents},
    }};
}

}  // namespace server

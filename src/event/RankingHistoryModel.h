// What the window of past rankings shows: an event that is over, among the player's group or the whole world.
// Each ranking is asked for once.
#pragma once

#include <memory>

#include "core/Dictionary.h"
#include "core/MsgSetterForUILabel.h"
#include "data/event/RankingRecords.h"
#include "data/event/StageEventParam.h"
#include "event/UIEventRankingDecoration.h"
#include "event/UIScoreTopNScrollView.h"

namespace Kd521 {

class GetEventRankingHistoryListResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(StageEventParam, eventList)
};

class RankingHistoryModel : public std::enable_shared_from_this<RankingHistoryModel> {
public:
    static constexpr const char* NOT_PARTICIPATING = "MSG_ID_GAME_RANKING_HISTORY_NOT_PARTICIPATING";
    static constexpr const char* NOT_HOLD = "MSG_ID_GAME_RANKING_HISTORY_NOT_HOLD";

    using List = Ref<UIScoreTopNScrollView>;
    using Decoration = Ref<UIEventRankingDecoration>;
    using Notices = RefList<MsgSetterForUILabel>;

    // Events that still run are left out. The last one is shown first.
    RankingHistoryModel(const JsonList<StageEventParam>& events, List itemRanking, Decoration itemDecoration,
                        List payoutRanking, Decoration payoutDecoration, RankingGroupType::ID groupType,
                        Notices noRankingLabels, std::int32_t sortOrder);

    void CreateRankingView();
    std::vector<std::string> EventNames() const;

    std::int32_t currentIndex = 0;
    RankingGroupType::ID currentGroupType;

private:
    using Key = std::pair<std::string, RankingGroupType::ID>;

    void Ask(const Key& key);
    void Show(const LeaderBoardResponseParam& rankings);
    // The lists share the notices: the one that is set last decides.
    void SetRankingListParam(const List& list, const JsonConverter& source,
                             const std::string& noRankingMessageID);
    void SetActiveNoRankingLabels(bool active, const std::string& messageID = {});

    std::vector<StageEventParam> eventList_;
    std::vector<std::pair<Key, LeaderBoardResponseParam>> rankings_;
    List itemRanking_, payoutRanking_;
    Decoration itemDecoration_, payoutDecoration_;
    Notices noRankingLabels_;
    std::int32_t sortOrder_ = -1;
};

}  // namespace Kd521

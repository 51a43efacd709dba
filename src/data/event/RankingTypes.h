// What rankings rank, and among whom. The server and the tables use the members' names.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class StageEventRankingType : public EnumHolder<StageEventRankingType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, STAGE_PROGRESS, TOTAL_PAYOUT, ITEM_COLLECT, BALANCE_RANKING,
                DAILY_TOTAL_PAYOUT, DAILY_WIN_COUNT)

    static constexpr const char* TotalPayout = "TOTAL_PAYOUT";
    static constexpr const char* ItemCollect = "ITEM_COLLECT";
};

class RankingGroupType : public EnumHolder<RankingGroupType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, GROUP, WORLD)
};

}  // namespace Kd521

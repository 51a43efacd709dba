// The quick tournaments, by ranking id.
#pragma once

#include "core/JsonConverter.h"
#include "core/WorkBase.h"
#include "data/GameDataManager.h"

namespace Kd521 {

class QuickTournamentResultParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

class QuickTournamentResponse : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(QuickTournamentResultParam, result)  // of the round that has ended
};

// There are no tournaments yet.
class WorkQuickTournament : public PjSystem::WorkBase {
public:
    void RegistRewardBuffers(const QuickTournamentResultParam& result) {}
    void UpdateRanking(const QuickTournamentResponse& response) {}
    bool IsNeedRankingEndPlayUpdate() const { return false; }
    static bool IsEnableGameFlag() { return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_QUICK_TOURNAMENT); }
    void AddPlayerScore(std::int64_t chips) {}
    QuickTournamentResultParam GetCurrentRewardParam() const { return nullptr; }  // of the round that has ended
    // Under which the chips of a reward are held back; 0 without one.
    std::int32_t RewardRankingID() const { return 0; }
};

}  // namespace Kd521

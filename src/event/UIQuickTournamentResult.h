// How the player did in a quick tournament.
#pragma once

#include "data/Work.h"
#include "data/event/WorkQuickTournament.h"
#include "engine/Task.h"

namespace Kd521 {

// There is no such window yet: the chips just appear.
class UIQuickTournamentResult {
public:
    static engine::Task<void> CreateUIAsync(const QuickTournamentResultParam& result) {
        const engine::Ref<WorkQuickTournament> tournament = Work::QuickTournament();
        const std::int32_t id = tournament->RewardRankingID();
        tournament->ReleaseRewardBuffers(id);
        tournament->OnGetRewardBuffers(id);
        return {};
    }
};

}  // namespace Kd521

// How the player did in a quick tournament.
#pragma once

#include "data/event/WorkQuickTournament.h"
#include "engine/Task.h"

namespace Kd521 {

// There is no such window yet.
class UIQuickTournamentResult {
public:
    static engine::Task<void> CreateUIAsync(const QuickTournamentResultParam& result) { return {}; }
};

}  // namespace Kd521

/*
 * Decides how much a spin, a bonus game or a large win adds to a mission, by the mission's type
 * and restriction, and turns the progress into a percentage. Each function works from its
 * arguments alone.
 */
#include "core/rules/Missions.h"

#include <algorithm>

namespace rules {

std::int64_t SpinProgress(MissionType type, MissionRestriction restriction, std::int64_t win,
                          std::int64_t dealt, bool isFreeSpin) {
    using Only = MissionRestriction;
    const bool counts = restriction != Only::FREE_SPIN || isFreeSpin;
    switch (type) {
        case MissionType::SPIN:
            return counts ? 1 : 0;
        case MissionType::PAYOUT:
            // A win that must come from a bonus game or a pay line is not taken from the spin's
            // total.
            return counts && restriction != Only::BONUS_GAME && restriction != Only::ON_PAYLINE ? win : 0;
        case MissionType::LINE:
            return dealt;
        default:
            return 0;
    }
}

std::int64_t BonusGameProgress(MissionType type, MissionRestriction restriction, std::int64_t win,
                               bool isFreeSpin) {
    using Only = MissionRestriction;
    if (type == MissionType::BONUS) return restriction != Only::FREE_SPIN || isFreeSpin ? 1 : 0;
    // Restrictions other than these two, FREE_SPIN included, keep the win out of a payout mission.
    const bool counts = restriction == Only::NULL_ || restriction == Only::BONUS_GAME;
    return type == MissionType::PAYOUT && counts ? win : 0;
}

std::int64_t BigWinProgress(std::string_view wanted, std::int32_t level) {
    // Words other than "EPIC" and "MEGA" need level 1. A win of level 2 counts for "BIG" and
    // "MEGA", not for "EPIC".
    const std::int32_t least = wanted == "EPIC" ? 3 : wanted == "MEGA" ? 2 : 1;
    return !wanted.empty() && level >= least ? 1 : 0;
}

std::int64_t BonusProgressScale(MissionType type, bool isFree, std::int64_t dealt) {
    return isFree || type == MissionType::SPIN ? 1 : dealt;
}

float ProgressPercent(std::int64_t progress, std::int64_t threshold) {
    // Avoids a division by zero: without a positive threshold, any positive progress is complete.
    if (threshold <= 0) return progress > 0 ? 100 : 0;
    return std::min(static_cast<float>(progress) / static_cast<float>(threshold) * 100, 100.0F);
}

}  // namespace rules

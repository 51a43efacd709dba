#include "core/rules/Missions.h"

#include <algorithm>

namespace rules {

std::int64_t SpinProgress(MissionType type, MissionRestriction restriction, std::int64_t win,
                          std::int64_t dealt, bool isFreeSpin) {
    using Only = MissionRestriction;
    const bool isLeftOut = restriction == Only::FREE_SPIN && !isFreeSpin;
    switch (type) {
        case MissionType::SPIN:
            return isLeftOut ? 0 : 1;
        case MissionType::PAYOUT:
            return isLeftOut || restriction == Only::BONUS_GAME || restriction == Only::ON_PAYLINE ? 0
                                                                                                      : win;
        case MissionType::LINE:
            return dealt;
        default:
            return 0;
    }
}

float ProgressPercent(std::int64_t progress, std::int64_t threshold) {
    if (threshold <= 0) return progress > 0 ? 100 : 0;
    return std::min(static_cast<float>(progress) / static_cast<float>(threshold) * 100, 100.0F);
}

}  // namespace rules

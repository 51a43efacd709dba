// When an ad can be watched for a reward, for each place that offers one.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkRewardedAd : public PjSystem::WorkBase {};

}  // namespace Kd521

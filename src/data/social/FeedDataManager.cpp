#include "data/social/FeedDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(FeedDataManager)

}  // namespace Kd521

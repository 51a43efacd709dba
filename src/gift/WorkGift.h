// The gifts that wait for the player, and those sent.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkGift : public PjSystem::WorkBase {
public:
    void UpdateNextValid100NanoTics() {}  // when friends' chips are asked for again, once they can be
    void InitChangedCallback() {}         // forgets what screens wanted to hear of changes
};

}  // namespace Kd521

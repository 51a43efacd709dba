// The pictures of players.
#pragma once

#include "core/SingletonSceneObject.h"

namespace Kd521 {

// Has none yet.
class FacebookIconManager : public PjSystem::SingletonSceneObject<FacebookIconManager> {
public:
    static void InitGuestIcon() {}  // the one that guests share
};

}  // namespace Kd521

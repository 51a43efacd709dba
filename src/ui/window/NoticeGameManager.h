// Windows that tell the player of something, one after another.
#pragma once

#include "core/Names.h"
#include "engine/Object.h"

namespace Kd521 {

class NoticeGameParam : public engine::Object {};

// Shows none yet.
class NoticeGameManager {
public:
    static void Init() {}  // with each change of scene
    static void AddNotice(const engine::Ref<NoticeGameParam>& notice) {}
    static void set_isEnabled(bool isEnabled) {}  // off while something else has the screen
};

}  // namespace Kd521

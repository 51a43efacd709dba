// Whether the developers' tools shall keep out of sight. Without the debug scene both flags are false.
#pragma once

#include "core/SingletonSceneObject.h"

namespace Kd384 {

class AppInfo : public SingletonSceneObject<AppInfo> {
public:
    static bool isDebugInvisible() { return instance() && instance()->isDebugInvisible_; }
    static void set_isDebugInvisible(bool is) {
        if (instance()) instance()->isDebugInvisible_ = is;
    }
    static bool isDebugInvisibleFromKey() { return instance() && instance()->isDebugInvisibleFromKey_; }
    static void set_isDebugInvisibleFromKey(bool is) {
        if (instance()) instance()->isDebugInvisibleFromKey_ = is;
    }
    static bool isDebugToolInvisible() { return isDebugInvisibleFromKey() || isDebugInvisible(); }

private:
    bool isDebugInvisible_ = false;
    bool isDebugInvisibleFromKey_ = false;
};

}  // namespace Kd384

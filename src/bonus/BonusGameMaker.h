// Brings the machine's game into the scene "BonusGame", which all of them share.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"

namespace Kd521 {

class BonusGameMaker : public SceneObjectBase {
public:
    static constexpr const char* UI_ROOT = "UI Root";

    // A copy of a loaded template below the UI root; none when it is not loaded.
    ObjectRef CreateBonusGame(const std::string& path);
    const ObjectRef& uiRoot();

protected:
    void OnStart() override;

private:
    ObjectRef uiRoot_;
};

}  // namespace Kd521

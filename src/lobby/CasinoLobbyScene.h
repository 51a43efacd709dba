// Leads into a lobby: its files are loaded, then its parts set themselves up.
#pragma once

#include "app/resource/ResourceList.h"
#include "app/scene/SceneBase.h"

namespace Kd384 {

class CasinoLobbyScene : public SceneBase {
public:
    bool isComplete() const override { return step_.IsStep(STEP::STAY); }

protected:
    void UpdateInit() override;

private:
    Ref<ResourceList> resList_;  // most has been loaded on the way here

    TEMPLATE_FIELDS(CasinoLobbyScene)
};

// What the player sees first. So far it only tells that it can be seen.
class CasinoLobbySubScene_Top : public SubSceneBase {
protected:
    void UpdateInit() override;

    TEMPLATE_FIELDS(CasinoLobbySubScene_Top)
};

}  // namespace Kd384

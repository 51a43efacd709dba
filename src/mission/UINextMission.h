// Tells below the quest map what the next stage asks for and brings, with a button that leads there. Of
// several missions it names the one that the player has begun.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/mission/StageInfoParam.h"
#include "engine/Fields.h"
#include "engine/Task.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "mission/UIStageRewards.h"

namespace Kd521 {

class UIMissionButton;

class UINextMission : public SceneObjectBase {
protected:
    void OnStart() override { ShowAsync(); }

private:
    Task<void> ShowAsync();
    void Show(const GetStageInfoResponseParam& stageInfo);

    Ref<Sprite> sign;
    Ref<Label> title;
    Ref<Label> text;
    ObjectRef reward;  // hidden until it is known
    Ref<UIStageRewards> rewards;
    Ref<UIMissionButton> play;

    TEMPLATE_FIELDS(UINextMission, sign, title, text, reward, rewards, play)
};

}  // namespace Kd521

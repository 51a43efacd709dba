// What a stage pays: chips, gems and a card stand side by side from the left, as far as it brings them.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/mission/StageInfoParam.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class UIStageRewards : public SceneObjectBase {
public:
    void Show(const GetStageInfoResponseParam& stageInfo);

private:
    void ShowSum(const Ref<Label>& sum, std::int64_t amount);
    void LineUp();

    Ref<Label> chips, gems;  // each on an object of its own, which is hidden without any
    Ref<Sprite> card;        // the same; none where the card is shown elsewhere
    float apart = 100;       // from one to the next

    TEMPLATE_FIELDS(UIStageRewards, chips, gems, card, apart)
};

}  // namespace Kd521

// Not used by the game so far. A ranking by stages as a list. It shows an animation until its data has come.
#pragma once

#include "core/EventBase.h"
#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/event/RankingRecords.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"
#include "ui/widget/lists/UISimpleScrollView.h"

namespace Kd521 {

class UIUserContent;

class UIStageProgressTopNScrollView : public SceneObjectBase {
public:
    using Entrants = JsonList<StageProgressRankingUserParam>;

    void SetDataList(const Entrants& list);
    void SetOwnData(const StageProgressRankingUserParam& entrant);  // shown in a place of its own
    void StopLoadingAnimation();

protected:
    void OnCreate() override;

private:
    void OnVisible(const EventBase& event);

    ObjectRef templateContent;  // a row
    Ref<UISimpleScrollView> uiScrollView;
    Ref<Animator> loadingAnimation;
    Ref<UIUserContent> ownDataForm;
    Entrants entrants_;

    TEMPLATE_FIELDS(UIStageProgressTopNScrollView, templateContent, uiScrollView, loadingAnimation,
                    ownDataForm)
};

}  // namespace Kd521

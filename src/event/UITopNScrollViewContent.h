// Not used by the game so far. Rows of rankings that fill their own labels. Each widget may be missing.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/event/RankingRecords.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "social/UIFacebookIcon.h"
#include "social/UIUserProfileButton.h"

namespace Kd521 {

class UITopNScrollViewContentBase : public SceneObjectBase {
public:
    virtual void SetData(const AbstractRankingUserParam& entrant) { SetBasicInfo(entrant); }

protected:
    void SetBasicInfo(const AbstractRankingUserParam& entrant);
    static void Show(const Ref<Label>& label, const std::string& text) {
        if (label) label->SetText(text);
    }

private:
    Ref<UIFacebookIcon> facebookIcon;
    Ref<Label> userNameLabel;
    Ref<Sprite> youIcon;
    Ref<Label> rankLabel;
    Ref<Sprite> rankIcon;
    Ref<UIUserProfileButton> profileBtn;

    TEMPLATE_FIELDS(UITopNScrollViewContentBase, facebookIcon, userNameLabel, youIcon, rankLabel, rankIcon,
                    profileBtn)
};

// A row with the score as chips.
class UITopNScrollViewContentForChip : public UITopNScrollViewContentBase {
public:
    void SetData(const AbstractRankingUserParam& entrant) override;

private:
    Ref<Label> chipLabel;

    TEMPLATE_FIELDS(UITopNScrollViewContentForChip, chipLabel)
};

// A row with the stage that the player has reached, and when.
class UITopNScrollViewContentForStage : public UITopNScrollViewContentBase {
public:
    void SetData(const AbstractRankingUserParam& entrant) override;

private:
    Ref<Label> stageNumLabel;
    Ref<Label> clearDateLabel;
    StageProgressRankingUserParam entrant_;

    TEMPLATE_FIELDS(UITopNScrollViewContentForStage, stageNumLabel, clearDateLabel)
};

}  // namespace Kd521

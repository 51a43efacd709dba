// Dresses a ranking of an event in its colours, with the card that its best players win.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/event/RankingTypes.h"
#include "data/event/StageEventParam.h"
#include "engine/Fields.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class MsgSetterForUILabel;
class UICardDetailWindowButton;
class UIEventItemIcons;

class RankingBGColor {
public:
    static constexpr Color Default{0, 0, 0, 160 / 255.F};
    static constexpr Color TotalPayout{204 / 255.F, 20 / 255.F, 38 / 255.F, 1};
    static constexpr Color ItemCollect{9 / 255.F, 175 / 255.F, 56 / 255.F, 1};
};

class UIEventRankingDecoration : public SceneObjectBase {
public:
    // Rankings of other types than payouts and items get only the card.
    void SetDecoration(const StageEventParam& event, StageEventRankingType::ID type,
                       RankingGroupType::ID group);

protected:
    void Reset() override;

private:
    void SetTitle(const StageEventParam& event, StageEventRankingType::ID type);
    void SetTitleIcon(const StageEventParam& event, StageEventRankingType::ID type);

    Ref<Sprite> bg_;
    Ref<UICardDetailWindowButton> rewardCard_;
    Ref<UIEventItemIcons> itemIcons_;
    Ref<MsgSetterForUILabel> titleMsgSetter_;
    ObjectRef coinIconRoot_;

    TEMPLATE_FIELDS(UIEventRankingDecoration, bg_, rewardCard_, itemIcons_, titleMsgSetter_, coinIconRoot_)
};

}  // namespace Kd521

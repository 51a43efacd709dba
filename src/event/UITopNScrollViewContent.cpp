/*
 * Writes one entrant of a ranking into the widgets of a row. The base fills what the rows have in
 * common, and the rows for chips and stages go through it in their own SetData before they add
 * their labels. A widget that is not set is left out.
 */
#include "event/UITopNScrollViewContent.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkRankUser.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UITopNScrollViewContentBase)
REGISTER_COMPONENT(UITopNScrollViewContentForChip)
REGISTER_COMPONENT(UITopNScrollViewContentForStage)

void UITopNScrollViewContentBase::SetBasicInfo(const AbstractRankingUserParam& entrant) {
    constexpr std::int32_t FACE = 64;
    if (facebookIcon) facebookIcon->Init(entrant.facebookID(), FACE, FACE, 0, true);
    Show(userNameLabel, entrant.name());
    // Without user info no entrant counts as the player, and the icon keeps the state it has.
    const bool isOwn = Work::userInfo() && entrant.searchID() == Work::userInfo()->searchID();
    if (youIcon && Work::userInfo()) youIcon->object().SetActive(isOwn);
    // Ranks count from 1, so 0 or less gives an empty label instead of a number.
    Show(rankLabel, entrant.rank() < 1 ? "" : std::to_string(entrant.rank()));
    if (rankIcon) rankIcon->SetSprite(RankingUtil::GetRankIconSpriteName(entrant.rank()));
    if (profileBtn) profileBtn->SetUserSearchID(entrant.searchID());
}

void UITopNScrollViewContentForChip::SetData(const AbstractRankingUserParam& entrant) {
    SetBasicInfo(entrant);
    Show(chipLabel, MsgManager::ToSIPrefixStr(ScoreRankingUserParam(entrant).score(), 4, 2, true, false));
}

void UITopNScrollViewContentForStage::SetData(const AbstractRankingUserParam& entrant) {
    entrant_ = StageProgressRankingUserParam(entrant);
    SetBasicInfo(entrant_);
    Show(stageNumLabel, entrant_.Progress() < 1 ? "" : std::to_string(entrant_.Progress()));
    Show(clearDateLabel,
         entrant_.HasClearTime() ? DateTime(entrant_.ClearTime()).ToString("MM-dd HH:mm") : "-");
}

}  // namespace Kd521

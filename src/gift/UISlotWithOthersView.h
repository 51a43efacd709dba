// The others in the player's room, beside the reels of free play. It shows what WorkSlotWithOthers knows, and
// follows it.
#pragma once

#include "event/AbstractUIGroupRankingPanel.h"
#include "gift/UISlotWithOthersContent.h"

namespace Kd521 {

class UISlotWithOthersView : public SceneObjectBase {
public:
    // The player's own place first.
    std::vector<Ref<UISlotWithOthersContent>> GetAllContents() const;
    Ref<UISlotWithOthersContent> GetContent(const std::string& searchID) const;

protected:
    void OnStart() override;

private:
    void InitAllContents();
    void DisableContents();
    void InitObservar();

    // A player for whom no place is free is not shown.
    void CreateUserContent(const SlotWithOthersUserParam& player);
    void RemoveOtherUserContent(const SlotWithOthersUserParam& player);
    void UpdateUserContent(const SlotWithOthersUserParam& player);

    void SlideIn() { animator->SetTrigger("in"); }
    Task<void> SlideOutAsync();
    Task<void> PlaySendWineEffectAsync(SlotWithOthersRoomInfoParam info);
    void PlayUserEffect(const SlotWithOthersRoomInfoParam& info);

    Ref<Animator> animator;
    Ref<UISlotWithOthersContent> myContent;
    RefList<UISlotWithOthersContent> othersContents;
    bool isPlayingSendWineEffect = false;

    TEMPLATE_FIELDS(UISlotWithOthersView, animator, myContent, othersContents)
};

// Folds the room to a tab with the faces, and opens it. The reels belong to the player: the next spin folds
// it, and it is never open together with the rankings.
class UISlotWithOthersDrawer : public SceneObjectBase {
public:
    void Open();
    void Fold() { animator->SetBool("open", false); }

protected:
    void OnStart() override;

private:
    Ref<Animator> animator;
    Ref<MsgSetterForUILabel> countSetter;  // of the players
    Ref<AbstractUIGroupRankingPanel> ranking_;

    TEMPLATE_FIELDS(UISlotWithOthersDrawer, animator, countSetter)
    TEMPLATE_OPERATIONS(UISlotWithOthersDrawer, Open, Fold)
};

}  // namespace Kd521

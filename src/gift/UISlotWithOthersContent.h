// A place in the room beside the reels: a player with face, name and news, or an invitation to come.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/gift/SlotWithOthersParam.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Sprite.h"
#include "gift/UIWineSpawner.h"
#include "social/UIFacebookIcon.h"
#include "social/UISendAPIWithSearchIDButtons.h"
#include "social/UIUserProfileButton.h"
#include "ui/widget/lists/UILoopSwitchViewer.h"

namespace Kd521 {

// Whether the place is taken depends on param alone. InitContent() fills it for a valid player,
// InitInviteView() clears it, and the room view finds its free places and its players through the
// small getters below.
class UISlotWithOthersContent : public SceneObjectBase {
public:
    // --- who sits there ---
    void InitContent(const SlotWithOthersUserParam& player);
    // Can be called directly to free the place, whoever sat there before.
    void InitInviteView();
    void UpdateUserParam(const SlotWithOthersUserParam& player);  // the same player, with new numbers
    bool CanCreate() const { return !HasUserParam(); }
    bool HasUserParam() const { return static_cast<bool>(param); }
    // Empty for a free place, so a search by ID has to ask HasUserParam() too, or an empty ID
    // would match.
    std::string GetUserSearchID() const { return param ? param.searchID() : std::string(); }

    // --- news ---
    Task<void> PlayEffectIfNeededAsync(SlotWithOthersRoomInfoParam info);
    // The four effects start at once and do not check who sits here; delay and choice by type
    // belong to PlayEffectIfNeededAsync().
    void PlayBigWinEffect(std::int64_t payout);
    void PlayMegaWinEffect(std::int64_t payout);
    void PlayEpicWinEffect(std::int64_t payout);
    void PlayLevelUpEffect(std::int64_t level);
    Task<void> PlayChangeRoomEffectAsync();

    // --- wine ---
    const ObjectRef& GetWineTransform() const { return wineLocator; }  // where a glass lands
    // The speech bubble is this player's, while receivers are the wine locators of the places that
    // get a glass.
    Task<void> PlaySendWineEffctAsync(std::vector<ObjectRef> receivers);
    void DeleteSentWine();

    // The operations take no arguments, so each one brings a fixed sum or level of its own.
    void DebugPlayBigWinEffect() { PlayBigWinEffect(10'000); }
    void DebugPlayMegaWinEffect() { PlayMegaWinEffect(1'000'000); }
    void DebugPlayEpicWinEffect() { PlayEpicWinEffect(100'000'000); }
    void DebugPlayLevelUpEffect() { PlayLevelUpEffect(10); }

protected:
    void OnCreate() override;

private:
    // The part that does not depend on who sits here.
    void InitCommon();
    void InitUserView(const SlotWithOthersUserParam& player);
    void SetLabels(const SlotWithOthersUserParam& player);
    // Expects the value as finished text; each effect formats its own number.
    void PlayEffect(std::string_view state, const std::string& value);
    Task<void> SayAsync(const char* messageID);  // ends when the bubble can go

    ObjectRef userIconRoot, inviteIconRoot;
    Ref<UIFacebookIcon> userIcon;
    Ref<Sprite> userIconFrame;
    Ref<UIUserProfileButton> iconProfileButton;
    Ref<UILoopSwitchViewer> loopSwitchViewer;
    // The first four have to be bound, since SetLabels() writes to them unchecked. The three rank
    // labels may be missing.
    Ref<Label> nameLabel, levelLabel, stageLabel, dailyPayoutAmountLabel, dailyPayoutRankLabel,
        dailyStageRankLabel, dailyRoundRankLabel;
    Ref<Animator> effectAnimator;
    Ref<UIWineSpawner> wineSpawner;
    ObjectRef wineLocator;
    Ref<Animator> speechBubbleAnimator;
    Ref<MsgSetterForUILabel> serif;
    Ref<Label> effectValueLabel;
    Ref<Label> effectNameLabel;  // whose news it is, where the place itself is too small to tell
    // May be missing, like the menu buttons below; each is tested before use.
    Ref<Animator> menuAnimator;
    Ref<UIUserProfileButton> menuProfileButton;
    Ref<UILikeProfileWithSearchIDButton> menuLikeButton;
    Ref<Button> menuGiftButton;
    Ref<UIAddFriendWithSearchIDButton> menuAddFriendButton;

    // Starts as null, so a new place counts as free. It is set at run time and is not a template
    // field.
    SlotWithOthersUserParam param{nullptr};

    TEMPLATE_FIELDS(UISlotWithOthersContent, userIconRoot, inviteIconRoot, userIcon, userIconFrame,
                    iconProfileButton, loopSwitchViewer, nameLabel, levelLabel, stageLabel,
                    dailyPayoutAmountLabel, dailyPayoutRankLabel, dailyStageRankLabel, dailyRoundRankLabel,
                    effectAnimator, wineSpawner, wineLocator, speechBubbleAnimator, serif, effectValueLabel,
                    effectNameLabel, menuAnimator, menuProfileButton, menuLikeButton, menuGiftButton,
                    menuAddFriendButton)
    TEMPLATE_OPERATIONS(UISlotWithOthersContent, DebugPlayBigWinEffect, DebugPlayMegaWinEffect,
                        DebugPlayEpicWinEffect, DebugPlayLevelUpEffect)
};

}  // namespace Kd521

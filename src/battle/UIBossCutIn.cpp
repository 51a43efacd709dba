/*
 * Fills a window with a boss's picture and labels, then runs two tasks side by side: one plays
 * sounds as the animation calls for them, the other closes the window when the clip is over. A tap
 * closes it too; both ways meet in OnClickCustomCloseButton, where isProceed_ lets only the first
 * through. CreateUIAsync lets a caller wait for the closing.
 */
#include "battle/UIBossCutIn.h"

#include "app/sound/SoundManager.h"
#include "battle/BossBattleUtil.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBossCutIn)

Ref<UIBossCutIn> UIBossCutIn::CreateUI(CurrentBossDataParam boss, const Ref<Atlas>& atlas,
                                       const Callback<>& onClose) {
    const auto window =
        UICommonWindow::CreateUI<UIBossCutIn>(WINDOW_NAME, {.parentDirectory = DIRECTORY}, onClose);
    if (window) window->Init(boss, atlas);
    return window;
}

Task<void> UIBossCutIn::CreateUIAsync(CurrentBossDataParam boss, Ref<Atlas> atlas) {
    const auto window = CreateUI(std::move(boss), atlas);
    if (window) co_await window->WaitUntilClosed();
}

void UIBossCutIn::Init(const CurrentBossDataParam& boss, const Ref<Atlas>& atlas) {
    BossBattleUtil::ShowNameAndLevel(boss, nameLabel, levelLabel);
    if (bossSprite) {
        bossSprite->SetAtlas(atlas);
        UISpriteUtil::ChangeSprite(bossSprite, boss.commonData.spriteName(),
                                   UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE_WITH_PADDING);
    }
    BossBattleUtil::SetActivePieceIcon(boss.commonData, pieceIcon, goldPiece, silverPiece, bronzePiece);
    PlaySoundAsync();
    AutoProceedAsync();
}

Task<void> UIBossCutIn::PlaySoundAsync() {
    constexpr std::pair<const char*, const char*> SOUNDS[] = {
        {"BossCutInFireSoundEvent", SEName::BossCutIn01},
        {"BossCutInAppearSoundEvent", SEName::BossCutIn02},
        {"BossCutInNameSoundEvent", SEName::BossCutIn03},
        {"BossCutInMoveSoundEvent", SEName::BossCutIn04},
    };
    if (!soundEventHandler) co_return;
    // The waits follow each other, so the animation must call its events in the order of the
    // table; one that never comes keeps the later sounds silent.
    for (const auto& [event, sound] : SOUNDS) {
        co_await FirstOf(soundEventHandler->AnimationEventCalledAsObservable(event)).With(this);
        SoundManager::Play(sound);
    }
}

Task<void> UIBossCutIn::AutoProceedAsync() {
    // The length is in milliseconds: 2500 makes a wait of 2.5 seconds. A tap may have closed the
    // window meanwhile, hence the two checks after it.
    co_await RealSeconds(AnimUtil::GetCurrentAnimationClipLengthMilliSecond(animator) / 1000.0);
    if (alive() && !isProceed_) OnClickCustomCloseButton();
}

// A tap and the end of the motion can come in one frame.
void UIBossCutIn::OnClickCustomCloseButton() {
    if (std::exchange(isProceed_, true)) return;
    Close();
}

}  // namespace Kd521

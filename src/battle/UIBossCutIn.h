// Announces a new boss: a window that closes by itself when it has played, or at a tap.
#pragma once

#include "data/battle/CurrentBossDataParam.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/motion/AnimationEventHandler.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIBossCutIn : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "CutIn";
    static constexpr const char* DIRECTORY = "Slot/BossBattle/";

    // None when the window cannot be opened: the callback has run then. Unknown bosses have no picture.
    static Ref<UIBossCutIn> CreateUI(CurrentBossDataParam boss, const Ref<Atlas>& atlas,
                                     const Callback<>& onClose = {});
    static Task<void> CreateUIAsync(CurrentBossDataParam boss, Ref<Atlas> atlas);

    bool IsProceed() const { return isProceed_; }  // the window has been told to close

protected:
    void OnClickCustomCloseButton() override;

private:
    void Init(const CurrentBossDataParam& boss, const Ref<Atlas>& atlas);
    Task<void> PlaySoundAsync();
    Task<void> AutoProceedAsync();

    bool isProceed_ = false;
    Ref<Animator> animator;
    Ref<AnimationEventHandler> soundEventHandler;
    Ref<Sprite> bossSprite;
    Ref<Label> nameLabel, levelLabel;
    ObjectRef pieceIcon, bronzePiece, silverPiece, goldPiece;

    TEMPLATE_FIELDS(UIBossCutIn, animator, soundEventHandler, bossSprite, nameLabel, levelLabel, pieceIcon,
                    bronzePiece, silverPiece, goldPiece)
};

}  // namespace Kd521

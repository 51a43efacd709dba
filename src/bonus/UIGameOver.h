// The banner that ends a bonus game and says how well it went. It goes by itself, or by a tap once it has
// come in.
#pragma once

#include "bonus/BonusGame.h"

namespace Kd521 {

class UIGameOver : public UIBoardBase_Varn {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Slot/GameOver.prefab";
    static constexpr const char* ANIMATION_NAME = "Text";
    static constexpr const char* FRAME_BUTTON_NAME = "fullscreen_button";
    static constexpr const char* ANIM_FINISH = "GameOver";
    static constexpr const char* ANIM_GOOD = "Good";
    static constexpr const char* ANIM_GREAT = "Great";
    static constexpr const char* ANIM_AWESOME = "Awesome";
    // A state is named ANIM_BASE, then one of the names above, then one of the endings below.
    static constexpr const char* ANIM_BASE = "pr_slot003_";
    static constexpr const char* ANIM_IN = "_01_in";
    static constexpr const char* ANIM_LOOP = "_02_loop";
    static constexpr const char* ANIM_OUT = "_03_out";
    static constexpr const char* ANIM_CLOSE = "_04_close";
    static constexpr const char* TRIGGER_SKIP = "Skip";
    static constexpr float AUTO_SKIP_TIME = 3;  // seconds, for a banner that does not move

    // While another banner is open nothing happens, and the event does not run.
    static void AddMe(BonusGame::BONUS_RESULT_MESSAGE level, Callback<> finishEvent);

    const Ref<Animator>& animator() override;
    void Init() override;
    void Uninit() override;
    using UIBoardBase_Varn::AutoSkip;
    void AutoSkip(float time) override;
    void Finish(bool isInList, Callback<> callback = {}) override;
    virtual void Skip();

protected:
    void FrameUpdate() override;
    void OnRemove() override { finishEvent_ = {}; }

private:
    void Setting(BonusGame::BONUS_RESULT_MESSAGE level, Callback<> finishEvent);
    std::string StateName(const char* part) const { return ANIM_BASE + animName_ + part; }
    Routine SkipAfter(float time);
    const Ref<Button>& frameButton();

    Callback<> finishEvent_;
    float skipTime_ = 0;
    std::string animName_;
    Ref<Button> frameButton_;
    Ref<Animator> animator_;
};

}  // namespace Kd521

// Not used by the game so far. Counts up what a bonus game has won, on a screen of its own. A tap shows the
// sum at once, another one closes it.
#pragma once

#include "core/SoundNames.h"
#include "core/Step.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIBonusResult : public UIBoardBase_Varn {
public:
    static constexpr const char* MY_PATH = "Casino2DLeviathan01/Prefab/MiniGame/lvt01_bonusresult.prefab";
    static constexpr const char* CHIPS_TXT_NAME = "number";
    static constexpr const char* SD_WIN = SEName::Win01;
    static constexpr const char* SE_SCORE = SEName::Score01;
    static constexpr std::int32_t WAIT_COUNT_UP = 0, WAIT_OUT_START = 1, WAIT_OUT_END = 2, STAY_FINISH = 3;

    // When the window is open already, it closes instead, and the event runs.
    static void AddMe(std::int64_t chips, Callback<> finishEvent);
    static void AddMe(std::int64_t chips, const std::string& spriteName, Callback<> finishEvent) {
        AddMe(chips, std::move(finishEvent));
    }

    const Ref<Animator>& animator() override;
    void Init() override;
    void Finish(bool isInList, Callback<> callback = {}) override;
    virtual void Skip();

protected:
    void FrameUpdate() override;
    void OnRemove() override { finishAction_ = {}; }

private:
    void Setting(std::int64_t chips, Callback<> finishEvent);
    void EndCountUp();
    void PlayOutAnimation();
    const Ref<Number>& chipsNumber();

    float WAIT_TIME = 2;  // seconds for which the sum stays
    Ref<Number> chipsNumber_;
    std::int64_t chips_ = 0;
    float waitTime_ = 0;
    Callback<> finishAction_;
    Step<std::int32_t> step_;
    Ref<Animator> animator_;
};

}  // namespace Kd521

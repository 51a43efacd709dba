// Celebrates a large win: the amount counts up, the title grows with the level, coins rain. It closes by a
// tap or, except the largest, after a while by itself; players who have chosen so see it only briefly.
#pragma once

#include <map>

#include "data/slot/WinLevel.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIBigwin : public UIBoardBase_Varn {
public:
    static constexpr const char* MY_PATH = "Casino000/Prefab/Slot/BigWin.prefab";

    // An open window for another win only closes, and this win is not shown. Callbacks can be empty.
    static void AddMe(std::int64_t winPoint, Callback<> enterEvent, Callback<> finishEvent, WIN_LEVEL level);

    // --- by level; times in seconds ---
    static float GetSkipTime(WIN_LEVEL level, bool autoSkip);  // until it closes by itself
    static const char* GetAnimationName(WIN_LEVEL level);
    static float GetChipsCountTime(WIN_LEVEL level);
    static std::string GetFeedID(WIN_LEVEL level);

    // --- what the player does ---
    virtual void Skip(WIN_LEVEL level, std::int64_t winPoint, const std::string& animationName);
    void PlayOutAnimation();
    void ShareBigWin(std::int64_t winPoint, WIN_LEVEL level);
    static void SetAutoSkip(bool skip);

    const Ref<Animator>& animator() override;
    void Init() override;
    void Uninit() override;
    void Finish(bool isInList, Callback<> callback = {}) override;

protected:
    void FrameUpdate() override;
    void OnRemove() override { finishEvent_ = {}; }

private:
    void Setting(std::int64_t winPoint, const Callback<>& enterEvent, Callback<> finishEvent, WIN_LEVEL level,
                 bool autoSkip);
    void CreateBackEffects(WIN_LEVEL level);
    void CreateMainButton(std::int64_t winPoint, WIN_LEVEL level);
    void CreateAutoSkipCheckBox();
    // Shows the object once the amount has been counted; the button, if any, begins to shine then.
    void ShowWithButtons(const ObjectRef& object, const Ref<Button_2D>& shining = {});
    void SetSoundEffect(WIN_LEVEL level);
    Routine CloseAfter(float seconds, WIN_LEVEL level, bool autoSkip);

    const Ref<Number>& chipsNumber();
    const Ref<Button>& frameButton();
    const Ref<Label>& closeLabel();

    Ref<Animator> animator_;
    Ref<Number> chipsNumber_;
    Ref<Button> frameButton_;
    Ref<Label> closeLabel_;
    std::map<WIN_LEVEL, std::string> performanceSEList_;  // sounds that are still to come
    Callback<> finishEvent_;
    bool isChangedEvent_ = false;  // a tap closes it now
    bool initSkipflag_ = false;
    ObjectRef check_;  // the mark in the box that makes the next ones brief
};

}  // namespace Kd521

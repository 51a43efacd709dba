// The machine of battles against other players: its symbols can show whom the player fights.
#pragma once

#include "slot/reels/SlotPanel.h"
#include "social/UIFacebookIcon.h"

namespace Kd521 {

class SlotPanelTarget : public SlotPanel {
public:
    using SlotPanel::StartSpin;
    // For a player without a photo some picture is drawn.
    void StartSpin(std::optional<SlotGrid> symbols, bool isFast, std::int32_t reachStartReelNum,
                   std::int32_t reachEndReelNum, bool playSymbolChange, CellList changeSymbols,
                   const std::string& facebookID, bool useDummyFBIcon);

    void SymbolAnimationForBossBattle(const CellList& cells, bool useFacebookIcon,
                                      bool useDummyIcon) override;

protected:
    ReelList InitReels() override;
    Routine ConfirmStopConditionCoroutine() override;  // waits for the photo as well, but not for ever
    void SetFacebookIcon(const std::string& facebookID, bool useDummyFBIcon) override;

    Ref<UIFacebookIcon> facebookIconForm;  // in the win animation

private:
    void UpdateDummyTargetAnim();
    void UpdateTargetAnimForm();

    // The win animations of symbols that show the photo, or the picture in its place.
    ObjectRef targetSymbolAnimForm_;
    ObjectRef dummyTargetSymbolAnimForm_;
    Ref<Sprite> dummyTargetSprite;
    Ref<Atlas> battleEventSymbolAtlas_;  // symbols that all battles have
    std::string facebookID_;

    TEMPLATE_FIELDS(SlotPanelTarget, targetSymbolAnimForm_, dummyTargetSymbolAnimForm_, dummyTargetSprite,
                    facebookIconForm, battleEventSymbolAtlas_)
};

}  // namespace Kd521

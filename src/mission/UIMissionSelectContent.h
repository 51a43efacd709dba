// A mission in the list from which the player chooses.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/mission/SlotStageParam.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/window/Button.h"

namespace Kd521 {

// Marks a machine that the player has never played.
class UINewSlotIcon : public SceneObjectBase {
public:
    void SetNewIconActive(const std::string& slotID, bool isFreePlay);
};

class UIMissionSelectContent : public SceneObjectBase {
public:
    void SetMissionContent(const SlotStageMissionParam& missionParam, std::int32_t missionID,
                           const std::string& stageID);

    const Ref<Sprite>& sprMsnIcon() const { return sprMsnIcon_; }
    const Ref<Button>& btnPlay() const { return btnPlay_; }

private:
    void SetHelp(const std::string& tutorialID);
    void SetLowestBet(const SlotStageMissionParam& missionParam);
    static std::string LimitText(const SlotStageMissionParam& missionParam, std::int64_t extended,
                                 std::int64_t played);

    Ref<Sprite> sprStgCard_;  // the machine
    Ref<Sprite> sprMsnIcon_;
    Ref<Sprite> sprGauge_;
    Ref<Button> btnPlay_;
    Ref<Button> helpButton_;
    Ref<Label> missionLabelWithLimit;
    Ref<Label> missionLabelNoLimit;  // stands lower: there is no line below it
    Ref<Label> txtRemain_;
    Ref<UINewSlotIcon> newIcon;
    ObjectRef freeBet_;  // its spins cost nothing
    Ref<Label> lowestBet_;

    TEMPLATE_FIELDS(UIMissionSelectContent, sprStgCard_, sprMsnIcon_, sprGauge_, btnPlay_, helpButton_,
                    missionLabelWithLimit, missionLabelNoLimit, txtRemain_, newIcon, freeBet_, lowestBet_)
};

}  // namespace Kd521

// A machine of free play as players see it, in the list of all and as a card in the hall: what it costs to
// play, and whether it is open. It follows what opens and closes the machine meanwhile.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/slot/SlotMachineParam.h"
#include "engine/Fields.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "mission/UIMissionSelectContent.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UILobbySlotsMenuContent : public SceneObjectBase {
public:
    void InitContent(const std::string& slotID);
    void OnUnlockSlotMachine();

    const std::string& slotID() const { return slotID_; }
    const Ref<Button>& playButton() const { return playButton_; }
    const Ref<Button>& unlockButton() const { return unlockButton_; }

private:
    void SetBets();
    void SetVip();
    void SetLockCondition();
    void ShowState(bool isOpen);

    std::string slotID_;
    SlotMachineParam machine_;
    std::string playSprite_;

    Ref<Label> slotNameLabel_;
    Ref<Label> slotNameLabelLocked;
    Ref<Sprite> slotIcon_;
    ObjectRef specialOpenNotice_;  // open for everybody for a while
    ObjectRef vipObject_;
    Ref<Sprite> vipRankIcon_;
    ObjectRef lockObject_;
    Ref<Label> lockConditionLabel_;
    Ref<Label> lockValueLavel_;
    Ref<Button> playButton_;
    Ref<Button> unlockButton_;
    Ref<Label> unlockGemLabel_;
    // A card in the hall has none of these; it says when the machine opens if somebody taps it.
    Ref<Label> maxBetLabel_;
    Ref<Label> minBetLabel_;
    Ref<Sprite> contentPlate_;
    Ref<UINewSlotIcon> newIcon;
    Ref<BoxCollider> playButtonCollider_;
    Ref<Sprite> playButtonSprite;

    TEMPLATE_FIELDS(UILobbySlotsMenuContent, slotNameLabel_, slotNameLabelLocked, slotIcon_, maxBetLabel_,
                    minBetLabel_, contentPlate_, specialOpenNotice_, vipObject_, lockObject_, newIcon,
                    playButton_, playButtonCollider_, playButtonSprite, unlockButton_, vipRankIcon_,
                    lockConditionLabel_, lockValueLavel_, unlockGemLabel_)
};

}  // namespace Kd521

// A machine of free play as players see it, in the list of all and as a card in the hall: what it costs to play, and whether
// it is open. It follows what opens and closes the machine meanwhile.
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

class UILobbySlotsMenuContent : public PjSystem::SceneObjectBase {
public:
    void InitContent(const std::string& slotID);
    void OnUnlockSlotMachine();

    const std::string& slotID() const { return slotID_; }
    const engine::Ref<Kd384varn::Button>& playButton() const { return playButton_; }
    const engine::Ref<Kd384varn::Button>& unlockButton() const { return unlockButton_; }

private:
    void SetBets();
    void SetVip();
    void SetLockCondition();
    void ShowState(bool isOpen);

    std::string slotID_;
    SlotMachineParam machine_;
    std::string playSprite_;

    engine::Ref<engine::Label> slotNameLabel_;
    engine::Ref<engine::Label> slotNameLabelLocked;
    engine::Ref<engine::Sprite> slotIcon_;
    ObjectRef specialOpenNotice_;  // open for everybody for a while
    ObjectRef vipObject_;
    engine::Ref<engine::Sprite> vipRankIcon_;
    ObjectRef lockObject_;
    engine::Ref<engine::Label> lockConditionLabel_;
    engine::Ref<engine::Label> lockValueLavel_;
    engine::Ref<Kd384varn::Button> playButton_;
    engine::Ref<Kd384varn::Button> unlockButton_;
    engine::Ref<engine::Label> unlockGemLabel_;
    // A card in the hall has none of these; it says when the machine opens if somebody taps it.
    engine::Ref<engine::Label> maxBetLabel_;
    engine::Ref<engine::Label> minBetLabel_;
    engine::Ref<engine::Sprite> contentPlate_;
    engine::Ref<UINewSlotIcon> newIcon;
    engine::Ref<engine::BoxCollider> playButtonCollider_;
    engine::Ref<engine::Sprite> playButtonSprite;

    TEMPLATE_FIELDS(UILobbySlotsMenuContent, slotNameLabel_, slotNameLabelLocked, slotIcon_, maxBetLabel_, minBetLabel_,
                    contentPlate_, specialOpenNotice_, vipObject_, lockObject_, newIcon, playButton_,
                    playButtonCollider_, playButtonSprite, unlockButton_, vipRankIcon_, lockConditionLabel_,
                    lockValueLavel_, unlockGemLabel_)
};

}  // namespace Kd521

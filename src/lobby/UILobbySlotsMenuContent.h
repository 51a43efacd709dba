// A machine in the list of all: what it costs to play, and whether it is open.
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

class MsgSetterForUILabel;
class UISimpleScrollView;

class UILobbySlotsMenuContent : public PjSystem::SceneObjectBase {
public:
    void InitContent(const std::string& slotID, UISimpleScrollView& list);
    void OnUnlockSlotMachine();

    const std::string& slotID() const { return slotID_; }
    const engine::Ref<Kd384varn::Button>& playButton() const { return playButton_; }
    const engine::Ref<Kd384varn::Button>& unlockButton() const { return unlockButton_; }

private:
    void SetBets(const SlotMachineParam& machine);
    void SetButtons(const SlotMachineParam& machine, bool isOpen);
    void SetLock(const SlotMachineParam& machine, bool isOpen);
    void ShowUnlockButton(const SlotMachineParam& machine);

    std::string slotID_;

    engine::Ref<engine::Label> slotNameLabel_;
    engine::Ref<engine::Label> slotNameLabelLocked;
    engine::Ref<engine::Sprite> slotIcon_;
    engine::Ref<engine::Label> maxBetLabel_;
    engine::Ref<engine::Label> minBetLabel_;
    engine::Ref<engine::Sprite> contentPlate_;
    ObjectRef specialOpenNotice_;  // open for everybody for a while
    ObjectRef vipObject_;
    ObjectRef lockObject_;
    engine::Ref<UINewSlotIcon> newIcon;
    engine::Ref<Kd384varn::Button> playButton_;
    engine::Ref<engine::BoxCollider> playButtonCollider_;
    engine::Ref<engine::Sprite> playButtonSprite;
    engine::Ref<Kd384varn::Button> unlockButton_;
    engine::Ref<engine::Sprite> vipRankIcon_;
    engine::Ref<engine::Label> lockConditionLabel_;
    engine::Ref<engine::Label> lockValueLavel_;
    engine::Ref<engine::Label> unlockGemLabel_;

    TEMPLATE_FIELDS(UILobbySlotsMenuContent, slotNameLabel_, slotNameLabelLocked, slotIcon_, maxBetLabel_, minBetLabel_,
                    contentPlate_, specialOpenNotice_, vipObject_, lockObject_, newIcon, playButton_,
                    playButtonCollider_, playButtonSprite, unlockButton_, vipRankIcon_, lockConditionLabel_,
                    lockValueLavel_, unlockGemLabel_)
};

}  // namespace Kd521

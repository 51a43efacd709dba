/*
 * Shows notices about other players one at a time. In each frame the generator checks whether its
 * last pop-up still exists; if not, it takes the next notice from IngamePopUpManager, copies the
 * pop-up and fills the copy through InitContent. The pop-up shows either a puzzle piece or a
 * number of chips, and a tap on its button starts the way out.
 */
#include "social/UIIngamePopUp.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/puzzle/SlotPuzzleGroupDataManager.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "social/IngamePopUpManager.h"
#include "ui/window/DeleNotify.h"

namespace Kd521 {

REGISTER_COMPONENT(UIIngamePopUp)
REGISTER_COMPONENT(AutoIngamePopUpGenerator)

void UIIngamePopUp::InitContent(const IngamePopUpParam& param) {
    constexpr std::int32_t SIZE = 50;
    facebookIcon_->Init(param.facebookID(), SIZE, SIZE);
    button_->AddDeleTemproaryTriggerEvent({this, &UIIngamePopUp::OnClickGoodButton});
    nameLabel_->SetText(MsgManager::GetFirstName(param.name()));
    // Leaving blocks the button too, so a notice that goes without a tap cannot be answered on its
    // way out.
    if (const auto notify = animator_->Behaviour<DeleNotify1>()) {
        notify->SetExitTemporaryNotify({this, &UIIngamePopUp::ProhibitGoodButton});
    }
    const bool isPuzzle = param.type() == IngamepopUpType::ID::PUZZLE_COMPLETE;
    for (const ObjectRef& part : {puzzleRoot_, puzzleTitle_}) part->SetActive(isPuzzle);
    for (const ObjectRef& part : {chipRoot_, chipTitle_}) part->SetActive(!isPuzzle);
    // The meaning of value() depends on the type: for a puzzle it selects the sheet, otherwise it
    // is the amount of chips.
    if (isPuzzle)
        InitPuzzle(static_cast<std::int32_t>(param.value()));
    else
        InitChips(param.value());
}

void UIIngamePopUp::InitPuzzle(std::int32_t sheet) {
    const std::string eventID = Work::stageEvent()->GetValidDisplayParam().eventID();
    const SlotPuzzleDataParam puzzle =
        SlotPuzzleGroupDataManager::GetPuzzleGroupDataParamFromEventID(eventID).GetPuzzleParam(sheet);
    card_->SetCard(CardDataManager::GetCard(puzzle.itemID()));
    piece_->SetSprite(puzzle.spriteName());
}

void UIIngamePopUp::InitChips(std::int64_t chips) {
    chipsNumber_->SetSIPrefix(true, 3, 2, true, false);
    chipsNumber_->SetChips(chips, 0);
}

void UIIngamePopUp::ProhibitGoodButton() {
    button_->SetStateToProhibit(false, ButtonProhibitSource::ID::COMPONENT);
}

void UIIngamePopUp::OnClickGoodButton() {
    // Blocked first, so that a second tap does not start the animation and the routine again while
    // LeaveSoon waits its second.
    ProhibitGoodButton();
    animator_->Play(NT_ANIM);
    StartRoutine(LeaveSoon());
}

Routine UIIngamePopUp::LeaveSoon() {
    co_await RealSeconds(1);
    animator_->Play(OUT_ANIM);
}

void AutoIngamePopUpGenerator::FrameUpdate() {
    // The pop-up on show holds back the next notice until its object is gone.
    if (currentPopUp_) return;
    IngamePopUpParam notice = IngamePopUpManager::GetCreatableParam();
    if (!notice) return;
    notice.set_isValid(false);
    const ObjectRef copy = ShowCopy(*popUpObject_, &object());
    if (const auto popUp = copy->GetComponent<UIIngamePopUp>()) {
        popUp->InitContent(notice);
        // Remembered only if the copy can show a notice. Otherwise the copy is destroyed and the
        // place stays free for the next frame.
        currentPopUp_ = copy;
    } else {
        copy->Destroy();
    }
}

}  // namespace Kd521

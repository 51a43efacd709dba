/*
 * Wires two panels that change the machine being played. The boss buttons act at once and do
 * nothing outside a battle. The spin tool works in two steps: its template buttons only fill the
 * text fields, and SetSpinResult then passes whatever the fields hold to DebugSpinResult. While
 * that panel is shown, a check in each frame decides whether its buttons can be used;
 * IsProccessing suspends the check while the outcome is displayed.
 */
#include "debug/DebugSlotCheats.h"

#include "battle/BossBattleHandler.h"
#include "core/Numbers.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "debug/DebugSpinResult.h"
#include "engine/FieldReader.h"

namespace Kd521::DebugTools {

REGISTER_COMPONENT(DebugSlotBossCheater)
REGISTER_COMPONENT(DebugSlotSpinResultCheater)

// ---- The boss

void DebugSlotBossCheater::Initialize() {
    OnClick(DefeatButton, *this, &DefeatBoss);
    OnClick(EscapeButton, *this, &EscapeBoss);
    OnClick(MinusButton, *this, [] { ChangeBossHP(-1); });
    OnClick(PlusButton, *this, [] { ChangeBossHP(1); });
}

void DebugSlotBossCheater::DefeatBoss() {
    if (Work::slot() && Work::slot()->IsInBossBattle())
        Work::slot()->slotHandler()->bossBattleHandler()->DebugDamage();
}

void DebugSlotBossCheater::EscapeBoss() {
    if (Work::slot() && Work::slot()->IsInBossBattle())
        Work::slot()->slotHandler()->bossBattleHandler()->DebugAddSpinCount();
}

void DebugSlotBossCheater::ChangeBossHP(std::int32_t addition) {
    if (!Work::slotStageInfo() || !Work::slotStageInfo()->IsInBossBattle()) return;
    const auto battle = Work::slotStageInfo()->bossBattleHandler();
    // The step is added to the hit points as they are now, so 50 becomes 49 or 51; the sum
    // saturates instead of overflowing.
    battle->DebugSetHP(SaturatedSum(battle->hp(), addition));
}

// ---- The next spin

void DebugSlotSpinResultCheater::Initialize() {
    Offer(SetTemplateSpinResultButton, &ISlotHandler::GetDebugSpinResult);
    Offer(SetFreeSpinResultButton, &ISlotHandler::GetFreeSpin3SpinResult);
    Offer(SetBonusResultButton, &ISlotHandler::GetBonus3SpinResult);
    OnClick(SetReelButton, *this, [this] {
        if (Work::slot() && Work::slot()->HasSlotHandler()) SetSpinResult();
    });
    for (const auto& input : RowsInputFieldArray) input->SetSingleLine(true);
    // When processing ends this enables the buttons, and the next CheckSlotStatus corrects that if
    // the slot has been left meanwhile.
    IsProccessing.Subscribe([this](bool isProcessing) { SetButtonsActive(!isProcessing); }).EndWith(*this);
    // CheckSlotStatus emits in each frame in which the tool is ready. First lets just one of these
    // through; otherwise the rows would be cleared again and again while someone types.
    RowsInitializeSubject.stream().First().Subscribe([this](bool) { InitializeRows(); }).EndWith(*this);
}

// The method is called at the click and not when it is offered, so the rows come from the handler
// of the machine played at that moment.
void DebugSlotSpinResultCheater::Offer(const Ref<CanvasButton>& button, Template rows) {
    OnClick(button, *this, [this, rows] {
        if (Work::slot() && Work::slot()->HasSlotHandler())
            SetRows((Work::slot()->slotHandler().get()->*rows)());
    });
}

void DebugSlotSpinResultCheater::SetActive(bool isActive) {
    DebugToolBase::SetActive(isActive);
    isShown_ = isActive;
}

void DebugSlotSpinResultCheater::FrameUpdate() {
    // Without the test of IsProccessing the next frame would overwrite the outcome and enable the
    // buttons again.
    if (isShown_ && !IsProccessing) CheckSlotStatus();
}

void DebugSlotSpinResultCheater::CheckSlotStatus() {
    const bool isInSlot = Work::slot() && Work::slot()->HasSlotHandler();
    // The test of isInSlot comes first so that the stage info is read only while a slot handler
    // exists.
    const bool isFreePlay = isInSlot && Work::slotStageInfo()->isFreePlayMode();
    const bool isReady = isInSlot && !isFreePlay;
    SetButtonsActive(isReady);
    if (SpinResultLogText)
        SpinResultLogText->SetText(isReady    ? "Press Button to Execute."
                                   : isInSlot ? "IN FREEPLAY"
                                              : "NOT IN SLOT STAGE!!");
    if (isReady) RowsInitializeSubject.Emit(true);
}

void DebugSlotSpinResultCheater::SetButtonsActive(bool isActive) {
    for (const auto& button :
         {SetTemplateSpinResultButton, SetFreeSpinResultButton, SetBonusResultButton, SetReelButton}) {
        // Runs in each frame through CheckSlotStatus, so a button is touched only when its state
        // really changes.
        if (button && button->clickable() != isActive) button->SetClickable(isActive);
    }
}

void DebugSlotSpinResultCheater::InitializeRows() {
    // A negative count would turn into a huge size in the cast, hence the floor of 0. With 3 rows
    // the first three fields are emptied and further ones keep their text.
    SetRows(std::vector<std::string>(static_cast<std::size_t>(std::max(DebugSpinResult::RowCount(), 0))));
}

// Leaves out rows for which there is no field; `SetSpinResult` then fails, as the rows do not fill the grid.
void DebugSlotSpinResultCheater::SetRows(const std::vector<std::string>& rows) {
    for (std::size_t i = 0; i < std::min(rows.size(), RowsInputFieldArray.size()); ++i)
        RowsInputFieldArray[i]->SetText(rows[i]);
}

Task<void> DebugSlotSpinResultCheater::SetSpinResult() {
    constexpr double SECONDS = 3;  // in which the message can be read
    // Set before anything else: it disables all four buttons, so a second click cannot start
    // another run during the wait.
    IsProccessing = true;
    std::vector<std::string> rows;
    for (const auto& input : RowsInputFieldArray) rows.push_back(input->text());
    const bool isSet = DebugSpinResult::SetGrid(DebugSpinResult::GetCurrentSpinResult(), rows);
    if (SpinResultLogText)
        SpinResultLogText->SetText(isSet ? "Set Spin Result Completed!!" : "Failed to Set Spin Result...");
    co_await GameSeconds(SECONDS);
    // The tool can be removed during the three seconds, so its members are touched only if it
    // still lives.
    if (alive()) IsProccessing = false;
}

}  // namespace Kd521::DebugTools

// Tools for the machine that is played: they change the boss and the next grid as the client has them.
#pragma once

#include "data/slot/ISlotHandler.h"
#include "debug/DebugTools.h"
#include "engine/Task.h"

namespace Kd521::DebugTools {

class DebugSlotBossCheater : public DebugToolBase {
public:
    DebugSlotBossCheater() : DebugToolBase(DebugType::SlotBossCheater) {}
    static void DefeatBoss();  // leaves the boss one hit point
    static void EscapeBoss();  // leaves the player one spin before the boss escapes
    static void ChangeBossHP(std::int32_t addition);

protected:
    void Initialize() override;

private:
    Ref<CanvasButton> DefeatButton, EscapeButton, MinusButton, PlusButton;
    TEMPLATE_FIELDS(DebugSlotBossCheater, DefeatButton, EscapeButton, MinusButton, PlusButton)
};

class DebugSlotSpinResultCheater : public DebugToolBase {
public:
    DebugSlotSpinResultCheater() : DebugToolBase(DebugType::SlotSpinResultCheater) {}
    void CheckSlotStatus();
    void SetButtonsActive(bool isActive);
    void InitializeRows();
    void SetRows(const std::vector<std::string>& rows);
    Task<void> SetSpinResult();
    void SetActive(bool isActive) override;

protected:
    void Initialize() override;
    void FrameUpdate() override;

private:
    using Template = std::vector<std::string> (ISlotHandler::*)();
    void Offer(const Ref<CanvasButton>& button, Template rows);

    Reactive<bool> IsProccessing{false};
    Subject<bool> RowsInitializeSubject;
    bool isShown_ = false;

    Ref<CanvasButton> SetTemplateSpinResultButton, SetFreeSpinResultButton, SetBonusResultButton;
    RefList<CanvasInput> RowsInputFieldArray;
    Ref<CanvasButton> SetReelButton;
    Ref<CanvasText> SpinResultLogText;
    TEMPLATE_FIELDS(DebugSlotSpinResultCheater, SetTemplateSpinResultButton, SetFreeSpinResultButton,
                    SetBonusResultButton, RowsInputFieldArray, SetReelButton, SpinResultLogText)
};

}  // namespace Kd521::DebugTools

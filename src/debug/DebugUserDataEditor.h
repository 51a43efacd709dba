// Adds to the player's wallets, and lets the server forget what the player has had already.
#pragma once

#include "debug/DebugTools.h"

namespace Kd521::DebugTools {

class DebugUserDataEditor : public DebugToolBase {
public:
    MEMBER_ENUM(ResetType, TimeBonus, LoginBonus, StageProgress, UpdateInfoReadProgress)

    DebugUserDataEditor() : DebugToolBase(DebugType::UserDataEditor) {}
    void InitializeForEditData();
    void InitializeForResetData();
    void InitializeForOpenUserButton() {}  // there is no page about the player
    void InitializeInputField();
    void ResetEditText();
    void SendEditedUserData();
    static void SendResetData(ResetType type);
    void SetActive(bool isActive) override;

protected:
    void Initialize() override;
    void FrameUpdate() override;

private:
    Reactive<bool> UserEditReady{false};  // the input that was changed last holds a number

    Ref<CanvasText> VipExpCount, FreeChipCount, FreeGemCount;
    Ref<CanvasInput> VipExpInput, FreeChipInput, FreeGemInput;
    Ref<CanvasButton> EditButton;
    Ref<CanvasText> ErrorText;
    Ref<CanvasButton> TimeBonusResetButton, LoginBonusResetButton, StageProgressResetButton,
        UpdateInfoReadProgressResetButton, OpenUserPageButton;

    TEMPLATE_FIELDS(DebugUserDataEditor, VipExpCount, VipExpInput, FreeChipCount, FreeChipInput, FreeGemCount,
                    FreeGemInput, EditButton, ErrorText, TimeBonusResetButton, LoginBonusResetButton,
                    StageProgressResetButton, UpdateInfoReadProgressResetButton, OpenUserPageButton)
};

}  // namespace Kd521::DebugTools

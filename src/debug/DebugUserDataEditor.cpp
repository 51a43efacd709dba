/*
 * Connects the inputs and buttons of the user data tool with DebugUserData. Typed text is first
 * filtered, then judged into UserEditReady, which FrameUpdate carries over to the edit button. A
 * click sends new totals, and the callback redraws the rows. The reset buttons bypass the inputs
 * and go through SendResetData.
 */
#include "debug/DebugUserDataEditor.h"

#include "core/Numbers.h"
#include "data/Work.h"
#include "data/reward/WorkTimeBonus.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "debug/DebugUserData.h"
#include "engine/FieldReader.h"

namespace Kd521::DebugTools {

REGISTER_COMPONENT(DebugUserDataEditor)

namespace {

// 0 for what is no number.
std::int64_t NumberIn(const Ref<CanvasInput>& input) {
    std::int64_t number = 0;
    // The 0 also covers a missing input, and as the result is added to an amount, it leaves that
    // amount unchanged.
    return input && ParseInteger(input->text(), number) == Parsed::Ok ? number : 0;
}

}  // namespace

void DebugUserDataEditor::Initialize() {
    InitializeForEditData();
    InitializeForResetData();
    InitializeForOpenUserButton();
}

void DebugUserDataEditor::InitializeForEditData() {
    InitializeInputField();
    UserEditReady
        .Subscribe([this](bool isReady) {
            if (ErrorText)
                ErrorText->SetText(isReady ? "Press Button to Edit" : "InputField has illegal values");
        })
        .EndWith(*this);
    OnClick(EditButton, *this, [this] { SendEditedUserData(); });
}

void DebugUserDataEditor::InitializeInputField() {
    for (const auto& input : {VipExpInput, FreeChipInput, FreeGemInput}) {
        if (!input) continue;
        input->SetSingleLine(true);
        Watch(*this, [input] { return input->text(); })
            .Subscribe([this, input](const std::string& text) {
                std::string digits = text;  // whatever else is typed vanishes at once
                // "1,200" becomes "1200". The minus is kept so that an amount can be lowered.
                std::erase_if(digits, [](char c) { return c != '-' && (c < '0' || c > '9'); });
                // Leaves without judging: the corrected text is itself a change, and the watch
                // judges it when it reports that.
                if (digits != text) return input->SetText(digits);
                std::int64_t number = 0;
                UserEditReady = ParseInteger(text, number) == Parsed::Ok;
            })
            .EndWith(*this);
    }
}

void DebugUserDataEditor::SetActive(bool isActive) {
    DebugToolBase::SetActive(isActive);
    if (isActive) ResetEditText();
}

// The button can be clicked while the input that was changed last holds a number.
void DebugUserDataEditor::FrameUpdate() {
    // Compared first, so the button is touched only when its state has to change.
    if (EditButton && EditButton->active() && EditButton->clickable() != UserEditReady)
        EditButton->SetClickable(UserEditReady);
}

void DebugUserDataEditor::ResetEditText() {
    if (!Work::instance()) return;
    const struct {
        Ref<CanvasText> count;
        Ref<CanvasInput> input;
        std::int64_t amount;
    } ROWS[] = {{VipExpCount, VipExpInput, Work::expVip()->exp()},
                {FreeChipCount, FreeChipInput, Work::chip()->Free()},
                {FreeGemCount, FreeGemInput, Work::gem()->TotalSubtractedBuffer()}};
    for (const auto& [count, input, amount] : ROWS) {
        if (count) count->SetText(fmt::to_string(amount));
        // "0" is a number, so the tool is ready to send after a reset, and sending it adds
        // nothing.
        if (input) input->SetText("0");
    }
}

void DebugUserDataEditor::SendEditedUserData() {
    if (!Work::instance()) return;
    using PjSystem::SaturatedSum;
    // Update takes totals and not differences, so what was typed is added here: 500 free chips and
    // an input of -200 send 300. SaturatedSum stops at the limit of the type where a plain sum
    // would overflow.
    DebugUserData::Update(SaturatedSum(Work::chip()->Free(), NumberIn(FreeChipInput)),
                          SaturatedSum(Work::gem()->Free(), NumberIn(FreeGemInput)),
                          SaturatedSum(Work::expVip()->exp(), NumberIn(VipExpInput)),
                          Callback<>(this, &DebugUserDataEditor::ResetEditText).BoundTo(*this));
}

void DebugUserDataEditor::InitializeForResetData() {
    using enum ResetType;
    const std::pair<Ref<CanvasButton>, ResetType> BUTTONS[] = {
        {TimeBonusResetButton, TimeBonus},
        {LoginBonusResetButton, LoginBonus},
        {StageProgressResetButton, StageProgress},
        {UpdateInfoReadProgressResetButton, UpdateInfoReadProgress}};
    // Captures only the type, by value, since the array is gone once this method returns.
    for (const auto& [button, type] : BUTTONS) OnClick(button, *this, [type] { SendResetData(type); });
}

void DebugUserDataEditor::SendResetData(ResetType type) {
    if (!Work::instance()) return;
    // Only the client forgets its stage progress, not the server.
    if (type == ResetType::StageProgress) return Work::slotStageInfo()->Init();
    // The record carries amounts beside the reset marks, so it starts from the current ones and
    // the reset does not send empty wallets.
    DebugSaveParam param = DebugUserData::CurrentAmounts();
    if (type == ResetType::TimeBonus) {
        param.set_resetTimeStamps(true);
        // The client keeps time bonus data of its own, which is cleared along with the request.
        Work::timeBonus()->Clear();
    } else if (type == ResetType::LoginBonus) {
        param.set_resetLoginBonus(true);
    } else {
        // Only UpdateInfoReadProgress is left for this branch; a new ResetType would end up here
        // too unless it gets its own.
        param.set_resetUpdateInfoRead(true);
    }
    DebugUserData::AddFlags(param);
    DebugUserData::Save(param);
}

}  // namespace Kd521::DebugTools

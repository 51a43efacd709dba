/*
 * Turns a tap into the player's puzzle board, refreshing the progress from the server on the way.
 * OnStart wires the button and, where a badge is set, asks for the count of new thefts. A tap asks
 * again behind a waiting window, and Open picks the sheet only once that request has come back.
 * The callbacks hold a Ref to the button, since it may be gone before the answer is.
 */
#include "puzzle/UIPuzzleProgressWindowButton.h"

#include "core/Collections.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/puzzle/PuzzleResponseParams.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "engine/FieldReader.h"
#include "engine/Reactive.h"
#include "net/GameConnectionManager.h"
#include "puzzle/UIPuzzleProgressWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleProgressWindowButton)

void UIPuzzleProgressWindowButton::OnStart() {
    if (opensCurrentSheet_) {
        const auto event = [] { return Work::stageEvent()->GetValidParam().eventID(); };
        const auto show = [this](const std::string& eventID) {
            object().SetActive(!SlotPuzzleDataManager::GetPuzzleDataParamListFromEventID(eventID).empty());
        };
        show(event());
        Watch(*this, event, true).Subscribe(show);
    }
    const auto button = GetComponentInChildren<Button>(true);
    if (!button) return;
    button->AddDeleTriggerEvent({this, &UIPuzzleProgressWindowButton::OnClickButton});
    if (ControlManager::instance()) ControlManager::instance()->AddButton(button);
    // A button that was just hidden for want of a puzzle sends no request.
    if (!badge_ || !object().activeSelf()) return;
    Work::puzzleProgress()->UpdatePuzzleProgress(
        {}, [self = Ref(this)](const GetUserPuzzleResponseParam& answer) {
            if (self && answer) self->ShowThefts(answer.newThefts());
        });
}

// Zero hides the badge, which is how Open clears it.
void UIPuzzleProgressWindowButton::ShowThefts(std::int32_t count) const {
    if (!badge_) return;
    badge_->SetActive(count > 0);
    badge_->GetComponentInChildren<Label>(true)->SetText(std::to_string(count));
}

void UIPuzzleProgressWindowButton::OnClickButton() {
    // Without a sheet of its own the button acts only if it opens the current one, which Open
    // looks up.
    if (IsNullOrEmpty(puzzleParam_) && !opensCurrentSheet_) return;
    UIWaitForOrderWindow::CreateUI();
    // The answer itself is not read: the board opens with whatever progress is known by then.
    Work::puzzleProgress()->UpdatePuzzleProgress({}, [self = Ref(this)](const GetUserPuzzleResponseParam&) {
        GameConnectionManager::CloseWaitForOrder([self] { self->Open(); });
    });
}

void UIPuzzleProgressWindowButton::Open() const {
    const auto& known = Work::puzzleProgress();
    const SlotPuzzleDataParam sheet = opensCurrentSheet_ ? known->GetCurrentPuzzle() : puzzleParam_;
    if (!alive() || IsNullOrEmpty(sheet)) return;
    ShowThefts(0);  // the window tells of them
    UIPuzzleProgressWindow::CreateUI(sheet, known->GetPuzzleProgressParam(sheet.puzzleID()), false, true, {});
}

}  // namespace Kd521

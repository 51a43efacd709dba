/*
 * Lists the thieves, lets the player pick one and hands the pick to the caller when the list
 * closes. CreateUI stores the answer of the server, UpdateInit builds the rows from it, and each
 * row opens a confirm window from its revenge button. Confirming runs back through the row's
 * callback to OnSetRevengeUser, which stores the player and closes the list. The close callback
 * then reports what was stored, so a null player means that nobody was picked.
 */
#include "puzzle/UIPuzzleRevengeWindow.h"

#include "core/Collections.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/puzzle/WorkPuzzleBattle.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "engine/FieldReader.h"
#include "puzzle/UIPuzzleTargetProfile.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleRevengeWindow)
REGISTER_COMPONENT(UIPuzzleRevengeUserContent)
REGISTER_COMPONENT(UIPuzzleRevengeConfirmWindow)

// ---- The list

Task<void> UIPuzzleRevengeWindow::CreateUI(GetRevengeUserListResponseParam list, OnChosen onClose) {
    const auto window = co_await OpenAsync<UIPuzzleRevengeWindow>(WINDOW_NAME, {.nestingPanelNo = 11'500});
    // A list that cannot be opened reports the same null player as one closed without a choice, so
    // the caller hears back either way.
    if (!window) co_return onClose(PuzzleBattleTargetUserParam(nullptr));
    window->onClose.AddOnce(Callback<>(
        window.get(), [onClose](UIPuzzleRevengeWindow& self) { onClose(self.revengeUserParam_); }));
    // CreateRows reads this, so it has to be set before UpdateInit runs.
    window->revengeParam_ = list;
    // The form is only the pattern that AddRow copies, so it stays hidden itself.
    if (window->contentForm_) window->contentForm_->SetActive(false);
}

void UIPuzzleRevengeWindow::UpdateInit() {
    if (loadingEffect_) loadingEffect_->SetActive(false);
    CreateRows();
    UICommonWindow::UpdateInit();
}

// One row for each thief, with the first of the thief's entries; the latest thieves at the top.
void UIPuzzleRevengeWindow::CreateRows() {
    if (IsNullOrEmpty(revengeParam_) || !simpleScrollView_ || !contentForm_) return;
    std::vector<PuzzleBattleTargetUserParam> entries;
    for (const PuzzleBattleTargetUserParam entry : revengeParam_.userList()) {
        // The search ID tells thieves apart. Entries A at 30, B at 20, C at 40 and A at 10 leave A
        // 30, B 20 and C 40, which the sort below turns into C, A, B.
        const auto isSame = [&](const auto& other) { return other.searchID() == entry.searchID(); };
        if (std::ranges::none_of(entries, isSame)) entries.push_back(entry);
    }
    // Stable, so thieves with equal times keep the order of the server's list.
    std::ranges::stable_sort(entries, std::greater(), [](const auto& entry) { return entry.time(); });

    std::vector<std::string> ids;
    for (const auto& entry : entries) ids.push_back(entry.searchID());
    // The grid knows its cells by ID alone. The callback therefore carries its own copy of the
    // entries and finds the player again by that ID, which is unique after the filter above.
    simpleScrollView_->AllocateGrid(ids, [self = Ref(this), entries](const EventBase& event) {
        const auto cell = UISimpleScrollView::Location::ToLocation(event);
        const auto entry =
            std::ranges::find(entries, cell->id, [](const auto& each) { return each.searchID(); });
        if (self && entry != entries.end()) self->AddRow(*cell, *entry);
    });
}

void UIPuzzleRevengeWindow::AddRow(const UISimpleScrollView::Location& cell,
                                   const PuzzleBattleTargetUserParam& entry) {
    const ObjectRef row = ShowCopy(*contentForm_, cell.location());
    if (const auto content = row->GetComponent<UIPuzzleRevengeUserContent>())
        content->InitUserContentAsync(entry, {this, &UIPuzzleRevengeWindow::OnSetRevengeUser});
}

void UIPuzzleRevengeWindow::OnSetRevengeUser(PuzzleBattleTargetUserParam target) {
    // Stored before Close, because the close callback reads this field.
    revengeUserParam_ = std::move(target);
    Close();
}

// ---- A row

void UIPuzzleRevengeUserContent::InitUserContentAsync(
    const PuzzleBattleTargetUserParam& entry, const UIPuzzleRevengeWindow::OnChosen& onConfirmRevenge) {
    constexpr std::int32_t NO_RANK = 100;
    // A dummy user has no profile to open.
    enableProfileButton_ = !entry.isDummyUser();
    InitUserContent(WorkRankUser::Create(entry.name(), 0, NO_RANK, entry.facebookID(), entry.searchID(),
                                         entry.favoriteCardID()),
                    false);
    if (dummyUserIcon_) {
        dummyUserIcon_->SetSprite(entry.dummySpriteName());
        dummyUserIcon_->object().SetActive(entry.isDummyUser());
    }
    if (!revengeButton_) return;
    // Captured by value: the click comes long after the references passed in here have ended.
    revengeButton_->AddDeleTriggerEvent([entry, onConfirmRevenge] {
        UIPuzzleRevengeConfirmWindow::CreateUI(entry, [entry, onConfirmRevenge] { onConfirmRevenge(entry); },
                                               {});
    });
    InitRevengeButton(entry);
}

void UIPuzzleRevengeUserContent::InitRevengeButton(const PuzzleBattleTargetUserParam& entry) {
    const auto& current = Work::puzzleBattle()->currentTarget();
    const bool isCurrent = current && entry.searchID() == current.searchID();
    // Revenge needs a thief who is not the current target already, has not been paid back yet and
    // still holds pieces.
    const bool canTakeRevenge = !isCurrent && !entry.revenged() && entry.puzzleNum() != 0;
    revengeButton_->object().SetActive(canTakeRevenge);
    if (!selectedLabel_) return;
    selectedLabel_->object().SetActive(!canTakeRevenge);
    // The current target's row keeps the text that the label already has; the other two cases set
    // their own below.
    if (canTakeRevenge || isCurrent) return;
    if (entry.revenged())
        return selectedLabel_->SetMessageToUILabel("MSG_ID_GAME_EVENT_PUZZLEBATTLE_REVENGED",
                                                   MsgType::ID::MSG_TYPE_GAME);
    selectedLabel_->SetNameParams({GetGradeText()});
    selectedLabel_->SetMessageToUILabel("MSG_ID_GAME_EVENT_PUZZLEBATTLE_NO_PUZZLE_PIECES",
                                        MsgType::ID::MSG_TYPE_GAME);
}

std::string UIPuzzleRevengeUserContent::GetGradeText() {
    const auto grade = Work::puzzleProgress()->GetCurrentPuzzle().grade();
    const std::string name = PuzzleGradeType::GetPuzzleShortName(grade, true);
    // A grade without a short name falls back to the bronze text. The parentheses are needed, as +
    // binds tighter than ?: and would otherwise take name.empty() as its operand.
    return MsgManager::GetText("MSG_ID_GAME_EVENT_PUZZLEBATTLE_" + (name.empty() ? "BRONZE" : name));
}

// ---- The question

void UIPuzzleRevengeConfirmWindow::CreateUI(const PuzzleBattleTargetUserParam& target, const Callback<>& onOK,
                                            const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UIPuzzleRevengeConfirmWindow>(WINDOW_NAME, {}, onClose);
    if (!window) return;
    // UpdateInit draws the profile and the board from this, so it must be set before that runs.
    window->targetUserParam_ = target;
    if (!window->okButton_) return;
    // OK has two handlers, one that closes the question and one that passes the choice on. Closing
    // in another way does not run onOK.
    window->okButton_->AddDeleTemproaryTriggerEvent({window, &UIPuzzleRevengeConfirmWindow::Close});
    window->okButton_->AddDeleTemproaryTriggerEvent(onOK);
}

void UIPuzzleRevengeConfirmWindow::UpdateInit() {
    UIPuzzleTargetProfile::Show(targetUserParam_, facebookIcon_, nameMsgSetter_, dummyTargetIcon_);
    // The board pairs the player's current sheet with the target's progress, so it shows which
    // pieces of that sheet the target owns.
    if (puzzleBoard_)
        puzzleBoard_->InitRevengeConfirmBoardAsync(Work::puzzleProgress()->GetCurrentPuzzle(),
                                                   targetUserParam_.progress(), false);
    UICommonWindow::UpdateInit();
}

}  // namespace Kd521

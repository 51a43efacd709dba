/*
 * Fetches the history of what others did to the player's puzzle and turns it into rows of a scroll
 * view. The view asks when it starts, sorts the answer and lets the grid call back for its cells,
 * each of which gets a copy of the row form. A row fills in its texts and icons from its entry,
 * and the derived row adds a picture of what happened. The first-look flag and the time of the
 * last look travel with the answer down to the rows, which decide by them what is new.
 */
#include "puzzle/UIPieceStolenHisoryView.h"

#include "core/Collections.h"
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "engine/FieldReader.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UILogContent)
REGISTER_COMPONENT(UIPieceStolenHistoryLogContent)
REGISTER_COMPONENT(UIPieceStolenHisoryView)
REGISTER_COMPONENT(UIPieceStolenHistorySlideButton)

// ---- A row

void UILogContent::Reset() {
    userIcon_ = object().GetComponentInChildren<UIFacebookIcon>(true);
}

void UILogContent::InitLogContent(const PieceStolenHistoryParam& entry, bool isFirst,
                                  std::int64_t lastUpdateTics) {
    logParam_ = entry;
    if (profileButton_) profileButton_->SetUserSearchID(entry.searchID());
    if (userIcon_) {
        const auto widget = userIcon_->GetComponent<Widget>();
        // The icon is asked for as a square with the widget's width, or with 0 if it has no
        // widget.
        const auto side = static_cast<std::int32_t>(widget ? widget->size().x : 0);
        userIcon_->Init(entry.facebookID(), side, side, 0, true);
    }
    // The converted time is compared with lastUpdateTics below, so both have to be in the same
    // unit.
    const std::int64_t time = TimeUtil::ToDateTime100Nano(entry.time());
    if (timeLabel_) timeLabel_->SetText(TimeUtil::ToIntervalStrM(time));
    if (logLabel_) {
        // The text is found by the name of the entry's type, so a new type needs a message under
        // its own name.
        const std::string id = fmt::format("MSG_ID_GAME_PIECE_STOLEN_HISTORY_{}",
                                           PieceStolenHistoryType::IDToStr(entry.messageType()));
        logLabel_->SetText(
            MsgManager::ReplaceName(MsgManager::GetText(id), MsgManager::GetFirstName(entry.name())));
    }
    // Strictly later: an entry with exactly the time of the last look does not count as new.
    const bool isNew = !isFirst && time > lastUpdateTics;
    if (newIcon_) newIcon_->SetActive(isNew);
    if (isNew && newTween_) newTween_->PlayForward();
}

void UIPieceStolenHistoryLogContent::Reset() {
    UILogContent::Reset();
    stolenIcon_ = SafeGetComponent<Sprite>(object().FindBelow("StolenIcon"));
}

void UIPieceStolenHistoryLogContent::InitLogContent(const PieceStolenHistoryParam& entry, bool isFirst,
                                                    std::int64_t lastUpdateTics) {
    // The base goes first because it stores logParam_, from which InitLogIcon reads the type.
    UILogContent::InitLogContent(entry, isFirst, lastUpdateTics);
    InitLogIcon();
}

void UIPieceStolenHistoryLogContent::InitLogIcon() {
    using enum PieceStolenHistoryType::ID;
    constexpr auto ITS_SIZE = UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE;
    // A type without a case keeps the sprite that the row form came with.
    switch (const auto type = logParam_.messageType()) {
        case STOLE_PIECE:
            // The grade is that of the current puzzle at the time the row is built, not one kept
            // in the entry.
            UISpriteUtil::ChangeSprite(
                stolenIcon_,
                PuzzleGradeType::GetPuzzleSpriteName(Work::puzzleProgress()->GetCurrentPuzzle().grade()),
                ITS_SIZE);
            return;
        case BROKE_BRONZE_TRAP:
        case BROKE_GOLD_TRAP:
            // The trap sprites are in an atlas of their own, so the atlas is changed before a
            // sprite is named.
            UISpriteUtil::ChangeAtlas(stolenIcon_, TRAP_PATH, false);
            UISpriteUtil::ChangeSprite(stolenIcon_, type == BROKE_BRONZE_TRAP ? "BronzeTrap" : "GoldTrap",
                                       ITS_SIZE);
            return;
        default:
            return;
    }
}

// ---- The strip

void UIPieceStolenHisoryView::InitView() {
    // OnStart comes here too, and a view that is already set up must not ask for the history
    // again.
    if (isInit()) return;
    UIView::InitView();
    // With the flag set and automatic stealing switched on, the strip stays unfilled until
    // somebody calls UpdateHistory.
    if (!disableInitUpdateIfAutoSteal_ || !Work::config()->isAutoSteal) UpdateHistory();
}

void UIPieceStolenHisoryView::UpdateHistory() {
    // The answer can arrive after the view has gone, so the callback holds a Ref and tests it.
    Work::puzzleProgress()->UpdateStolenHistory(
        [self = Ref(this)](const GetPieceStolenHistoryResponseParam& answer, bool isFirst,
                           std::int64_t last) {
            if (self) self->OnSuccessGetHistory(answer, isFirst, last);
        });
}

void UIPieceStolenHisoryView::OnSuccessGetHistory(const GetPieceStolenHistoryResponseParam& answer,
                                                  bool isFirst, std::int64_t lastUpdateTics) {
    // An invalid answer changes nothing, not even the notice for an empty history.
    if (!IsValid(answer)) return;
    if (nothing_) nothing_->SetActive(answer.log().empty());
    if (!answer.log().empty()) CreateHistoryView(answer, isFirst, lastUpdateTics);
}

// Several things can happen at one time, so rows go by their places in the list.
void UIPieceStolenHisoryView::CreateHistoryView(const GetPieceStolenHistoryResponseParam& answer,
                                                bool isFirst, std::int64_t lastUpdateTics) {
    if (!logForm_ || !simpleScrollView) return;
    auto entries = answer.log().ToVector();
    // Entries with the same time keep the order they had in the answer, because the sort is
    // stable.
    std::ranges::stable_sort(entries, std::greater(), [](const auto& entry) { return entry.time(); });
    // The list is emptied together with the scroll view, or SetProfileButtons would still go
    // through the rows of the former history.
    logList_.clear();
    simpleScrollView->RemoveContents();
    std::vector<std::string> keys;
    // The keys are places in the sorted list: three entries give "0", "1" and "2", and the
    // callback turns them back into indices.
    for (std::size_t i = 0; i < entries.size(); ++i) keys.push_back(std::to_string(i));
    // The callback owns a copy of the sorted entries, since a cell may be reported after this
    // method has returned.
    simpleScrollView->AllocateGrid(
        keys, [self = Ref(this), entries, isFirst, lastUpdateTics](const EventBase& event) {
            const auto cell = UISimpleScrollView::Location::ToLocation(event);
            if (self) self->AddRow(*cell, entries.at(std::stoul(cell->id)), isFirst, lastUpdateTics);
        });
}

void UIPieceStolenHisoryView::AddRow(const UISimpleScrollView::Location& cell,
                                     const PieceStolenHistoryParam& entry, bool isFirst,
                                     std::int64_t lastUpdateTics) {
    const ObjectRef row = ShowCopy(logForm_->object(), cell.location());
    const auto content = row->GetComponent<UIPieceStolenHistoryLogContent>();
    content->InitLogContent(entry, isFirst, lastUpdateTics);
    if (const auto button = content->button()) simpleScrollView->DragWith(&button->object());
    // Kept so that SetProfileButtons can reach the row later.
    logList_.push_back(content);
}

void UIPieceStolenHisoryView::SetProfileButtons(bool enabled) {
    for (const auto& row : logList_) {
        const auto button = row ? row->button() : nullptr;
        if (!button) continue;
        button->SetEnable(enabled);
        // The collider is switched along with the button, so the touch area follows its state.
        if (const auto collider = button->GetComponent<BoxCollider>()) collider->SetEnabled(enabled);
    }
}

void UIPieceStolenHistorySlideButton::OnStart() {
    UISlideButton::OnStart();
    // Comes after the base's start, so that the place set in the template is the one that holds.
    StandAt(initType_);
}

}  // namespace Kd521

/*
 * Asks for the past events, opens the window when they have come, and shows the ranking that
 * arrows and tabs choose. Window, select box and both tabs share one RankingHistoryModel: an arrow
 * writes the index of the event into it, a tab its group type, and each then calls
 * CreateRankingView(). While the connection is busy, arrows and tabs are locked and the connecting
 * sign is visible.
 */
#include "event/UIRankingHistoryWindow.h"

#include "data/Work.h"
#include "engine/FieldReader.h"
#include "engine/ui/Panel.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

REGISTER_COMPONENT(UIRankingHistoryTab)
REGISTER_COMPONENT(UIRankingHistorySelectBox)
REGISTER_COMPONENT(UIRankingHistoryWindow)
REGISTER_COMPONENT(UIRankingHistoryWindowButton)

// ---- Opening

void UIRankingHistoryWindow::CreateUI(Callback<> onClose) {
    GameConnectionManager::GetEventRankingHistoryListWithWaitForOrder(
        [onClose](const GameResponseParam& answer) {
            const auto events = answer.result<GetEventRankingHistoryListResponseParam>();
            // Without events no window opens, and the caller is told at once that it is over.
            if (!events) return onClose();
            const auto window = UICommonWindow::CreateUI<UIRankingHistoryWindow>(
                WINDOW_NAME, {.nestingPanelNo = 200}, onClose);
            if (window) window->SetEvents(events);
        },
        {});
}

void UIRankingHistoryWindow::SetEvents(const GetEventRankingHistoryListResponseParam& events) {
    constexpr std::int32_t IN_FRONT = 150;
    const auto panel = GetComponent<Panel>();
    // The first tab decides which group type is shown at the start. If it is not a
    // UIRankingHistoryTab, the cast gives null and GROUP is used.
    const auto firstTab =
        Ref<UIRankingHistoryTab>(dynamic_cast<UIRankingHistoryTab*>(tabHandler_->firstTab().get()));
    const auto model = std::make_shared<RankingHistoryModel>(
        events.eventList(), itemRanking_, itemDecoration_, payoutRanking_, payoutDecoration_,
        firstTab ? firstTab->groupType : RankingGroupType::ID::GROUP, noRankingLabels_,
        panel ? panel->sortingOrder() : -1);
    // The tabs get the model only after this call. Should it enable a tab, EnableView() finds no
    // model and builds nothing, and the first view is built once, at the end.
    tabHandler_->Init();
    selectBox_->Init(model);
    groupTab_->rankingHistoryModel = worldTab_->rankingHistoryModel = model;
    for (const auto& connecting : connectingPanels_) connecting->SetSortingOrder(IN_FRONT);
    model->CreateRankingView();
}

void UIRankingHistoryWindow::FrameUpdate() {
    UICommonWindow::FrameUpdate();
    for (const auto& connecting : connectingPanels_)
        connecting->object().SetActive(GameConnectionManager::IsConnecting());
}

// ---- What is chosen

void UIRankingHistorySelectBox::Init(std::shared_ptr<RankingHistoryModel> rankingHistoryModel) {
    rankingHistoryModel_ = std::move(rankingHistoryModel);
    // The box steps through a model of its own that starts at the shared index; Step() copies each
    // change back.
    model_ = std::make_shared<SelectBoxModel>(rankingHistoryModel_->EventNames(),
                                              rankingHistoryModel_->currentIndex);
    // Left increases the index and right decreases it. The checks below are paired the same way,
    // so a change of direction has to touch both.
    leftButton_->SetOnClickEvent(
        {this, [](UIRankingHistorySelectBox& self) { self.Step(&SelectBoxModel::IncreaseIndex); }});
    rightButton_->SetOnClickEvent(
        {this, [](UIRankingHistorySelectBox& self) { self.Step(&SelectBoxModel::DecreaseIndex); }});
    leftButton_->SetCheckEnableEvent(
        [this] { return CanIncrease() && !GameConnectionManager::IsConnecting(); });
    rightButton_->SetCheckEnableEvent(
        [this] { return CanDecrease() && !GameConnectionManager::IsConnecting(); });
    UIPartsBase::Init();
}

void UIRankingHistorySelectBox::Step(void (SelectBoxModel::*step)()) {
    ((*model_).*step)();
    // The index must be in the shared model before the view is built from it.
    rankingHistoryModel_->currentIndex = model_->curIndex();
    rankingHistoryModel_->CreateRankingView();
}

void UIRankingHistoryTab::EnableView() {
    // Before SetEvents() has handed over the model, the tab changes only its own view.
    if (rankingHistoryModel) {
        rankingHistoryModel->currentGroupType = groupType;
        rankingHistoryModel->CreateRankingView();
    }
    UITab::EnableView();
}

void UIRankingHistoryTab::FrameUpdate() {
    using Source = ButtonProhibitSource::ID;
    if (!Work::instance() || !button()) return;
    // The lock carries COMPONENT as its source, and only a lock with that source is lifted again.
    // A button prohibited from elsewhere stays prohibited when the connection ends.
    if (GameConnectionManager::IsConnecting())
        button()->SetStateToProhibit(true, Source::COMPONENT);
    else if (!button()->IsProhibited() || button()->prohibitSource() == Source::COMPONENT)
        button()->SetStateToNormal();
    UITab::FrameUpdate();
}

}  // namespace Kd521

/*
 * Lists an event's prizes in a scrolling window with two ranking cards, and puts a panel on the
 * event's map. CreateUI opens the window, stores the event ID and then fills prizes_. A prize's
 * index in that vector is also its cell's ID, which ties FillCell, the target and the scrolling
 * together. UpdateInit works in two passes, the cards first and the scrolling second.
 */
#include "event/UIEventRewardsDetailWindow.h"

#include "app/resource/ResourceManager.h"
#include "core/Numbers.h"
#include "data/Work.h"
#include "data/event/StageEventRankingDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "engine/FieldReader.h"
#include "reward/UICardDetailWindowButton.h"
#include "reward/UIExchangePrizeListContent.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEventRewardsDetailWindow)
REGISTER_COMPONENT(UIEventRewardsDetailButton)
REGISTER_COMPONENT(UIEventRewards)

// ---- The panel on the map

void UIEventRewards::OnStart() {
    constexpr const char* PANEL = "Scene/Casino000/Prefab/GameUI/EventRewards.prefab";
    // Leaves before anything is created, so other maps get no panel.
    if (!Work::lobby() || !Work::lobby()->isEventMap()) return;
    const ObjectRef panel = ResourceManager::CreateObject(PANEL, &object());
    if (!panel || !ControlManager::instance()) return;
    for (const auto& button : panel->GetComponentsInChildren<Button>(true)) {
        ControlManager::instance()->AddButton(button);
    }
}

// ---- The window

Task<void> UIEventRewardsDetailWindow::CreateUI(Callback<> onClose) {
    // The lobby map's ID serves as the event ID, so the lobby must exist when this is called.
    return CreateUI(std::move(onClose), Work::lobby()->lobbyMapID());
}

Task<void> UIEventRewardsDetailWindow::CreateUI(Callback<> onClose, std::string eventID) {
    const auto window =
        co_await OpenAsync<UIEventRewardsDetailWindow>(WINDOW_NAME, {.nestingPanelNo = 50}, onClose);
    if (!window) co_return;
    // The ID has to be set before the list is made, because the prizes are looked up by it.
    window->eventID_ = eventID;
    window->CreateItemCollectRewardsListSimple();
}

// The list starts one frame after its window and scrolls to its beginning then: only after that can it be
// scrolled to the target.
void UIEventRewardsDetailWindow::UpdateInit() {
    // The exchange returns the old flag: the first call finds false and only shows the cards, the
    // next one finds true, scrolls and goes on to the base class.
    if (!std::exchange(hasListStarted_, true)) return InitRankingTop3Cards();
    InitScrollToTarget();
    UICommonWindow::UpdateInit();
}

void UIEventRewardsDetailWindow::InitRankingTop3Cards() {
    const auto show = [this](const Ref<UICardDetailWindowButton>& button, StageEventRankingType::ID type) {
        if (!button) return;
        const auto row = StageEventRankingDataManager::GetStageEventRankingParam(eventID_, type,
                                                                                 RankingGroupType::ID::GROUP);
        button->SetCard(CardDataManager::GetCard(row.rewardItemID()));
    };
    show(payoutTop3Card_, StageEventRankingType::ID::TOTAL_PAYOUT);
    show(itemTop3Card_, StageEventRankingType::ID::ITEM_COLLECT);
}

// ---- The prizes

void UIEventRewardsDetailWindow::CreateItemCollectRewardsListSimple() {
    const auto list = GetComponentInChildren<UISimpleScrollView>(true);
    if (!list) return;
    prizes_ = ExchangePrizeDataManager::GetPrizeList(eventID_);
    std::vector<std::string> cells;
    // The cells are named "0", "1" and so on, which FillCell turns back into indices.
    for (std::size_t i = 0; i < prizes_.size(); ++i) cells.push_back(std::to_string(i));
    list->RemoveContents();
    list->AllocateGrid(cells, [self = Ref(this)](const EventBase& event) {
        self->FillCell(*UISimpleScrollView::Location::ToLocation(event));
    });
}

void UIEventRewardsDetailWindow::FillCell(const UISimpleScrollView::Location& cell) {
    std::size_t place = 0;
    if (ParseInteger(cell.id, place) != Parsed::Ok || place >= prizes_.size()) return;
    const ExchangePrizeDataParam& prize = prizes_[place];
    const ItemCategory::ID category = prize.category();
    const ObjectRef form = category == ItemCategory::ID::CARD   ? cardForm_
                           : category == ItemCategory::ID::GEM  ? gemsForm_
                           : category == ItemCategory::ID::CHIP ? chipsForm_
                                                                : nullptr;
    // A prize of any other category has no form, and its cell stays empty.
    if (!form) return;
    const ObjectRef row = ShowCopy(*form, cell.location());
    if (const auto content = row->GetComponentInChildren<UIExchangePrizeListContent>(true))
        content->SetReward(prize);
    // The last prize is never lit, even as the target: with 5 prizes, target 4 fails the test
    // target < 4 in IsLit.
    const std::int32_t target = GetTargetIndex(prizes_);
    const bool isLit =
        std::cmp_equal(place, target) && IsLit(target, static_cast<std::int32_t>(prizes_.size()));
    SafeSetActive(SafeFindChildren(row, "CurTarget"), isLit);
}

std::int32_t UIEventRewardsDetailWindow::GetTargetIndex(const std::vector<ExchangePrizeDataParam>& prizes) {
    const auto next =
        std::ranges::find_if(prizes, [](const auto& prize) { return !prize.UserHasRequiredItems(); });
    // When every prize is reached the search ends at the size, and the minimum brings it back: 5
    // of 5 becomes index 4. Without prizes, 0 becomes -1.
    const auto index = static_cast<std::int32_t>(next - prizes.begin());
    return std::min(index, static_cast<std::int32_t>(prizes.size()) - 1);
}

std::optional<std::int32_t> UIEventRewardsDetailWindow::CenterOf(std::int32_t target, std::int32_t count) {
    if (count <= 0) return std::nullopt;
    // With 10 prizes, targets 8 and 9 both give 8, target 5 gives 5 and target 1 gives none. This
    // test comes before the one for the beginning, so with 3 prizes target 1 is centred after all.
    // The maximum keeps a single prize at index 0.
    if (target >= count - ENABLE_CENTERING_END_INDEX) return std::max(count - ENABLE_CENTERING_END_INDEX, 0);
    return target < ENABLE_CENTERING_INDEX ? std::nullopt : std::optional(target);
}

// Puts the target's cell into the middle, as far as the list reaches.
void UIEventRewardsDetailWindow::InitScrollToTarget() {
    const auto list = GetComponentInChildren<UISimpleScrollView>(true);
    const auto center = CenterOf(GetTargetIndex(prizes_), static_cast<std::int32_t>(prizes_.size()));
    if (!list) return;
    list->scrollView()->SetWheelFactor(1);
    if (!center) return;
    // The scroll value is the way to the centred cell divided by the width that does not fit into
    // the view. With cells of 200, 10 prizes, a view of 800 and centre 5, hidden is 1200 and way
    // is 1100 - 400 = 700, which gives about 0.58. When all cells fit, nothing is scrolled and the
    // division is skipped.
    const float cell = list->grid()->cellSize().x, seen = list->dragScrollViewRect().z;
    const float hidden = cell * static_cast<float>(prizes_.size()) - seen;
    const float way = cell * (static_cast<float>(*center) + 0.5F) - seen / 2;
    if (hidden > 0) list->SetScroll(std::clamp(way / hidden, 0.F, 1.F));
}

}  // namespace Kd521

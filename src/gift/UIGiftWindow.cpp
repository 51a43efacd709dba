/*
 * Runs the gift box: one tab with gifts to collect, one with the history, and the lobby button
 * with its badge. The tab views ask the window to load their lists, and rows are created when the
 * scroll view reports a cell as seen. Collecting takes the rows out, sends the request, holds the
 * gain back in acting buffers under WINDOW_NAME and then shows the items one after another.
 * Answers can arrive after the window has closed, so the callbacks hold a Ref and test it.
 */
#include "gift/UIGiftWindow.h"

#include "data/GameDataManager.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WhoPlays.h"
#include "data/reward/CardDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "gift/UIFriendGiftWindow.h"
#include "gift/UIGiftContent.h"
#include "reward/UICardCollectWindow.h"
#include "store/UIItemCollectWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/dialog/info/NoticeGameManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGiftWindow)
REGISTER_COMPONENT(UIGiftTabView)
REGISTER_COMPONENT(UIGiftButton)

// ---- Opening

void UIGiftWindow::UpdateInit() {
    ShowSums();
    // While the gifts that the badge has counted are being loaded, the button is locked but does not look so.
    const auto collectable = [this] {
        return std::pair(!collectGiftList_.empty(), isCollectLoaded_ || Work::lobby()->giftCount() == 0);
    };
    // With 3 gifts counted and none loaded the pair is (false, false), which gives Disable(false);
    // once an empty list has been loaded it is (false, true), which gives Disable(true).
    Watch(*this, collectable).Subscribe([this](const std::pair<bool, bool>& state) {
        const auto& [isAny, looksLocked] = state;
        isAny ? collectAllButton_->Enable() : collectAllButton_->Disable(looksLocked);
    });
    collectAllButton_->AddDeleTriggerEvent({this, &UIGiftWindow::CollectAll});
    const auto showWhile = [this](const ObjectRef& view, std::function<bool()> holds) {
        Watch(*this, std::move(holds)).Subscribe([view](bool isShown) { view->SetActive(isShown); });
    };
    // Both hints wait for the loaded flag; otherwise they would claim that there is nothing while
    // the list is still on its way.
    showWhile(noGiftView_, [this] { return isCollectLoaded_ && collectGiftList_.empty(); });
    showWhile(noHistoryView_, [this] { return isHistoryLoaded_ && giftHistoryList_.empty(); });
    const bool hasFriends = WhoPlays::IsFacebookAccountPlay() ||
                            GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_INGAME_FRIEND);
    sendButton_->object().SetActive(hasFriends);
    sendButton_->AddDeleTriggerEvent({this, &UIGiftWindow::OpenSending});
    UICommonWindow::UpdateInit();
}

// Shows the totals without what the acting buffers still hold, so gifts do not count here before
// they are released.
void UIGiftWindow::ShowSums() {
    chipLabel_->InitText(Work::chip()->TotalSubtractedBuffer());
    gemLabel_->InitText(Work::gem()->TotalSubtractedBuffer());
}

void UIGiftWindow::OpenSending() {
    // Sending can change the player's chips, so the sums are written again when that window
    // closes.
    UIFriendGiftWindow::CreateUI(true, 3, {this, &UIGiftWindow::ShowSums});
}

void UIGiftTabView::InitView() {
    UIView::InitView();
    const auto window = object().GetComponentInParent<UIGiftWindow>(true);
    if (window && isCollect_) window->InitCollectTabView();
    if (window && isHistory_) window->InitHistoryTabView();
}
void UIGiftTabView::EnableView() {
    UIView::EnableView();
    const auto window = object().GetComponentInParent<UIGiftWindow>(true);
    // The history is loaded again only after something was collected, not at each change of tab.
    if (window && isHistory_ && window->canUpdateHistory()) window->InitHistoryTabView();
}

// ---- The pages

void UIGiftWindow::Allocate(UISimpleScrollView& view, const Gifts& gifts, const EventBase::EventCB& onSeen) {
    // Fills the scroll view with ids alone; the row for an id is built by onSeen. Old contents go
    // first, so loading again does not double the cells.
    std::vector<std::string> ids;
    for (const ReceivedGiftParam& gift : gifts) ids.push_back(gift.id());
    view.RemoveContents();
    view.AllocateGrid(ids, onSeen);
}

void UIGiftWindow::InitCollectTabView() {
    Work::gift()->UpdateReceivedGift([self = Ref(this)] {
        if (!self) return;
        self->isCollectLoaded_ = true;
        self->collectGiftList_ = Work::gift()->receivedGiftParams();
        // Newest first. The sort must come before Allocate, because TakeOut matches cells and
        // gifts by their index.
        std::ranges::stable_sort(self->collectGiftList_, std::greater(), &ReceivedGiftParam::sendDate);
        Allocate(*self->collectScrollView_, self->collectGiftList_, [self](const EventBase& event) {
            if (self) self->AddCollectRow(*UISimpleScrollView::Location::ToLocation(event));
        });
    });
}

void UIGiftWindow::InitHistoryTabView() {
    historyScrollView_->RemoveContents();
    giftHistoryList_.clear();
    // Clearing isHistoryLoaded_ keeps the "no history" hint away during the load, and
    // canUpdateHistory_ stays false until gifts are received again.
    canUpdateHistory_ = isHistoryLoaded_ = false;
    Work::gift()->UpdateGiftHistory([self = Ref(this)] {
        if (!self) return;
        // Set before the test below, so that a missing history counts as loaded and shows the
        // empty hint.
        self->isHistoryLoaded_ = true;
        if (!Work::gift()->giftHistoryParam()) return;
        self->giftHistoryList_ = Work::gift()->giftHistoryParam().gifts().ToVector();
        if (self->giftHistoryList_.size() > DisplayGiftMaxCount)
            self->giftHistoryList_.resize(DisplayGiftMaxCount);
        Allocate(*self->historyScrollView_, self->giftHistoryList_, [self](const EventBase& event) {
            if (self) self->AddHistoryRow(*UISimpleScrollView::Location::ToLocation(event));
        });
    });
}

namespace {

template <class Row>
Ref<Row> AddGiftRow(const ObjectRef& form, const UISimpleScrollView::Location& cell) {
    const ObjectRef row = ShowCopy(*form, cell.location());
    return row->GetComponent<Row>();
}

}  // namespace

void UIGiftWindow::AddCollectRow(const UISimpleScrollView::Location& cell) {
    const auto gift = std::ranges::find(collectGiftList_, cell.id, &ReceivedGiftParam::id);
    // The gift may have been collected since the cells were allocated; such a cell stays without a
    // row.
    if (gift == collectGiftList_.end()) return;
    // The callback owns a copy of the gift, since the iterator becomes invalid when TakeOut erases
    // from the list.
    AddGiftRow<UICollectGiftContent>(collectGiftForm_, cell)
        ->InitContent(*gift, {this, [one = Gifts{*gift}](UIGiftWindow& window) { window.Collect(one); }});
}
void UIGiftWindow::AddHistoryRow(const UISimpleScrollView::Location& cell) {
    const auto gift = std::ranges::find(giftHistoryList_, cell.id, &ReceivedGiftParam::id);
    if (gift != giftHistoryList_.end())
        AddGiftRow<UIHistoryGiftContent>(historyGiftForm_, cell)->InitContent(*gift);
}

// ---- Collecting

void UIGiftWindow::CollectAll() {
    // Takes at most COLLECT_MAX_NUM gifts from the front, which are the newest; the others stay
    // for another press.
    Collect(Gifts(collectGiftList_.begin(),
                  collectGiftList_.begin() +
                      static_cast<std::ptrdiff_t>(std::min(collectGiftList_.size(), COLLECT_MAX_NUM))));
}

void UIGiftWindow::Collect(const Gifts& gifts) {
    if (gifts.empty()) return;
    std::vector<std::string> ids;
    for (const ReceivedGiftParam& gift : gifts) ids.push_back(gift.id());
    UIWaitForOrderWindow::CreateUI();
    // Notices are held back from the request until its answer, which switches them on again
    // whether it succeeded or not.
    NoticeGameManager::set_isEnabled(false);
    // Done before the request, so the same gift cannot be tapped and requested a second time.
    TakeOut(gifts);
    Work::gift()->ReceiveGift(ids, [self = Ref(this), gifts](const WorkGift::ReceiveResult& result) {
        UIWaitForOrderWindow::CloseUI();
        NoticeGameManager::set_isEnabled(true);
        if (self)
            self->OnReceived(result, gifts);
        else if (result.isSuccess)
            GlobalValueManager::SetUserData(result.userData);
    });
}

// Finds the cells first and erases from the list afterwards: cell i belongs to gift i only as long
// as the list is unchanged.
void UIGiftWindow::TakeOut(const Gifts& gifts) {
    const std::vector<ObjectRef> cells = collectScrollView_->GetContents();
    std::vector<ObjectRef> taken;
    for (std::size_t i = 0; i < std::min(cells.size(), collectGiftList_.size()); ++i) {
        if (std::ranges::count(gifts, collectGiftList_[i].id(), &ReceivedGiftParam::id) > 0)
            taken.push_back(cells[i]);
    }
    std::erase_if(collectGiftList_, [&](const auto& gift) {
        return std::ranges::count(gifts, gift.id(), &ReceivedGiftParam::id) > 0;
    });
    collectScrollView_->RemoveContents(taken, true);
}

void UIGiftWindow::OnReceived(const WorkGift::ReceiveResult& result, const Gifts& gifts) {
    if (!result.isSuccess) return;
    const auto& chip = Work::chip();
    const auto& gem = Work::gem();
    // Remembered before the new data overwrites them; the difference is the gain. Going from 5,000
    // to 6,200 chips puts 1,200 into the buffer, and ShowSums leaves them out until they are
    // released.
    const std::int64_t chips = chip->Total(), gems = gem->Total();
    GlobalValueManager::SetUserData(result.userData);
    if (result.userData.core()) {
        chip->RegistActingBuffer(WINDOW_NAME, chip->Total() - chips);
        gem->RegistActingBuffer(WINDOW_NAME, gem->Total() - gems);
    }
    gem->InitClientGemWithServerGem();
    // Lets the history tab load again the next time it is enabled.
    canUpdateHistory_ = true;
    ShowCollectedAsync(gifts);
}

// An item that came several times is shown once. Chips and gems that no window has released are released at
// the end, also when the gift box has been closed by then.
Task<void> UIGiftWindow::ShowCollectedAsync(Gifts gifts) {
    struct Item {
        ItemCategory::ID category;
        std::int64_t base = 0;
        std::int64_t bonus = 0;
    };
    // Keyed by item id: two gifts of the same item with 1,000 and 500 make one entry with a base
    // of 1,500, and their bonuses are added up in the same way.
    Dictionary<std::string, Item> items;
    for (const ReceivedGiftParam& gift : gifts) {
        Item& item = items[gift.itemID()];
        item.category = gift.category();
        item.base += gift.num();
        item.bonus += Work::expVip()->CalcGiftBonus(gift.category(), gift.num());
    }
    // Gifts can expire while the box stands open for days: those have brought nothing.
    const bool hasChips = Work::chip()->GetActingBuffer(WINDOW_NAME) > 0;
    // Both flags are read before the loop, because a collect window may release the buffer and a
    // later item of the same category would then look as if it had brought nothing.
    const bool hasGems = Work::gem()->GetActingBuffer(WINDOW_NAME) > 0;
    for (const auto& [id, item] : items) {
        // Checked on each pass, since Work can disappear while a window is awaited.
        if (!Work::instance() || item.base == 0) continue;
        if (item.category == ItemCategory::ID::CARD) {
            const CardDataParam card = CardDataManager::GetCard(id);
            // An expired card has not reached the player, so ownership decides whether it is
            // shown.
            if (card.IsOwned()) co_await UICardCollectWindow::CreateUIAsync(card, 1);
            continue;
        }
        if (item.category == ItemCategory::ID::CHIP && !hasChips) continue;
        if (item.category == ItemCategory::ID::GEM && !hasGems) continue;
        // Awaited, so the next item appears only after this window is done.
        co_await UIItemCollectWindow::CreateUIAsync(
            {.bufferKey = WINDOW_NAME,
             .itemCategory = item.category,
             .message = MsgManager::GetText("MSG_ID_GAME_GIFT_COLLECT_SUCCES"),
             .baseAmount = item.base,
             .vipBonus = item.bonus,
             .nextRankVipBonus = Work::expVip()->CalcNextRankGiftBonus(item.category, item.base),
             .nestingPanelNo = 3});
        if (alive() && Work::instance()) ShowSums();
    }
    if (!Work::instance()) co_return;
    // Releases what is left, for example when the loop skipped the item; without this the sums
    // would stay too low.
    Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    if (alive()) ShowSums();
}

// ---- The button in the lobby

void UIGiftButton::OnStart() {
    UICommonButton::OnStart();
    if (!Work::instance()) return;
    UpdateBadge();
    // The callback is bound to the button, so that it does not outlive it.
    Work::gift()->OnChangedReceivedGift(Callback<>(this, &UIGiftButton::UpdateBadge).BoundTo(*this), false);
}

void UIGiftButton::UpdateBadge() {
    // The count is stored even when there is no badge, because the gift box reads it to decide how
    // its collect button looks while loading.
    Work::lobby()->set_giftCount(Work::gift()->receivedGiftParamCount());
    const std::int32_t count = Work::lobby()->giftCount();
    if (!badge_) return;
    badge_->SetActive(count > 0);
    if (const auto label = badge_->GetComponentInChildren<Label>(true)) label->SetText(std::to_string(count));
}

}  // namespace Kd521

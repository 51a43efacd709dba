/*
 * Sells cards for gems through two windows that share one kind of product row. A button asks the
 * server for the shop list; the event window then shows the first product, the special card window
 * a sorted grid. The row decides whether its card can be bought, asks for confirmation and sends
 * the order. After a purchase it takes over the server's gem balance, updates the gifts and draws
 * itself again with one purchase less left. A waiting window is opened before each request to the
 * server and closed once the answer has been handled.
 */
#include "reward/UIExchangeStore.h"

#include "core/SysColor.h"
#include "data/MsgManager.h"
#include "data/ResourcesAddress.h"
#include "data/Work.h"
#include "data/event/ScheduleWork.h"
#include "data/gift/WorkGift.h"
#include "data/reward/SpecialCardDataManager.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "reward/UICollectionCardImage.h"
#include "store/UIGemUseConfirmWindow.h"
#include "store/UIGemUseFailureWindow.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/numbers/UITimerLabelForEndTime.h"

namespace Kd521 {

REGISTER_COMPONENT(UIExchangeStoreProductContent)
REGISTER_COMPONENT(UIExchangeStoreWindow)
REGISTER_COMPONENT(UIExchangeStoreButton)
REGISTER_COMPONENT(UISpecialCardStoreWindow)
REGISTER_COMPONENT(UISpecialCardStoreButton)

// ---- A product

void UIExchangeStoreProductContent::Init(const ShopProductParam& param) {
    shopProductParam_ = param;
    // Another category leaves the row as it is and sets no click handler.
    if (param.category() != ItemCategory::ID::CARD) return;
    const CardDataParam card = param.card();
    productCard_->SetCard(card);
    productLabel_->SetText(GetCardProductLabel(param, card));
    requireItemSprite_->SetSprite(ResourceSpriteName::GemIconSpriteName);
    requireItemLabel_->SetText(
        MsgManager::ToSIPrefixStr(param.requiredNum(), SIPrefixParameter::GetIntDigitsOnly));
    // Init also runs again after a purchase. A limit of 1 within the term gets the handler; once
    // it is bought the limit is 0, and the same product takes the other branch.
    if (CanExchange(param)) {
        button_->SetDeleTriggerEvent({this, &UIExchangeStoreProductContent::OnClickExchangeButton});
        // Init can run more than once on a row, so the shine is added only if the button has none
        // yet.
        button_->object().GetOrAddComponent<ButtonShine>();
    } else {
        Prohibit();
    }
    InitTimerLabel(param);
    InitDisableMask(param);
}

std::string UIExchangeStoreProductContent::GetCardProductLabel(const ShopProductParam& product,
                                                               const CardDataParam& card) {
    // An event takes precedence over the store type. A product with neither an event nor the
    // anniversary type gets an empty label.
    if (!product.eventID().empty()) return GetEventSpecialCardProductLabel(product, card);
    return product.type() == ExchangeStoreType::ANNIV_3RD ? product.desc() : "";
}

std::string UIExchangeStoreProductContent::GetEventSpecialCardProductLabel(const ShopProductParam& product,
                                                                           const CardDataParam& card) {
    const auto text = [](const char* id) { return MsgManager::GetText(id); };
    const std::int32_t strength = SpecialCardDataManager::GetSpecialCardFromCardID(product.itemID()).num();
    // The text has three parts: the details of the card, the ability title on a line of its own,
    // and the ability text with the strength filled in. Only the last part is coloured here.
    return card.GetCardDetailMsgOneLabel(SysColor::TYPE::CYAN, SysColor::TYPE::YELLOW) +
           text(AbilityTitleMessageID) + "\n" +
           MsgManager::AddColor(MsgManager::ReplaceNum(text(CardAbilityMessageID), strength),
                                SysColor::TYPE::CYAN) +
           "\n";
}

void UIExchangeStoreProductContent::InitTimerLabel(const ShopProductParam& param) {
    if (!timerLabel_) return;
    // A product of an event ends with the event, any other on its own end date. Only the product's
    // own date is converted; the event's date goes to the timer unchanged.
    const std::int64_t end =
        param.eventID().empty() ? TimeUtil::ToDateTime100Nano(param.endDate()) : param.eventParam().endDate();
    timerLabel_->StartTimerObservable(end, {this, &UIExchangeStoreProductContent::OnTimeOver});
}

// One mask at most says why the card cannot be bought.
void UIExchangeStoreProductContent::InitDisableMask(const ShopProductParam& param) {
    // The order sets the precedence: an obtained card shows that mask even if its limit is used up
    // or its term is over. A mask that is not bound passes the choice on to the next reason.
    if (obtained_ && param.IsObtained())
        obtained_->SetActive(true);
    else if (purchased_ && param.userLimit() < 1)
        purchased_->SetActive(true);
    else if (expired_ && !param.IsInValidTerm())
        expired_->SetActive(true);
}

// Called by Init for a product that cannot be bought, and by OnTimeOver when the term ends while
// the row is on screen.
void UIExchangeStoreProductContent::Prohibit() {
    if (const auto shine = button_->GetComponent<Animator>()) shine->SetBool("shine", false);
    // The prohibition is filed under the COMPONENT source.
    button_->SetStateToProhibit(true, ButtonProhibitSource::ID::COMPONENT);
}

void UIExchangeStoreProductContent::OnTimeOver() {
    if (expired_) expired_->SetActive(true);
    Prohibit();
}

// ---- Buying it

void UIExchangeStoreProductContent::OnClickExchangeButton() {
    UIGemUseConfirmWindow::CreateUI(shopProductParam_.requiredNum(),
                                    {this, &UIExchangeStoreProductContent::ExchangeGem});
}

// Runs as the callback of the confirmation window, so no order is sent by the first click alone.
void UIExchangeStoreProductContent::ExchangeGem() {
    UIWaitForOrderWindow::CreateUI(false, true);
    GameConnectionManager::ShopUpdate(
        shopProductParam_.shopID(), [self = Ref(this)](const GameResponseParam& answer) {
            // Success needs both a result and a balance in it; an answer without either is handled
            // as a failure.
            const auto bought = answer.result<ShopUpdateResponseParam>();
            bought&& bought.balance() ? self->OnSuccessShopUpdate(bought) : self->OnFailureShopUpdate();
        });
}

void UIExchangeStoreProductContent::OnSuccessShopUpdate(const ShopUpdateResponseParam& res) {
    // The server's amounts are stored first because the next call resets the client's amount from
    // them.
    Work::gem()->SetServerGem(res.balance().freeGem(), res.balance().purchasedGem());
    Work::gem()->InitClientGemWithServerGem();
    // The waiting window stays up until the gifts have been updated too, not just until the order
    // is answered.
    Work::gift()->UpdateReceivedGift([self = Ref(this)] {
        UIWaitForOrderWindow::CloseUI();
        self->shopProductParam_.set_userLimit(self->shopProductParam_.userLimit() - 1);
        if (self) self->Init(self->shopProductParam_);
    });
}

void UIExchangeStoreProductContent::OnFailureShopUpdate() {
    UIWaitForOrderWindow::CloseUI();
    UIGemUseFailureWindow::CreateUI();
}

// ---- The window of an event

void UIExchangeStoreButton::OnClickButton() {
    UIWaitForOrderWindow::CreateUI(false, true);
    GameConnectionManager::ShopList([](const GameResponseParam& answer) {
        UIWaitForOrderWindow::CloseUI();
        const auto list = answer.result<ShopListResponseParam>();
        // Without a list the waiting window is closed and nothing else opens.
        if (list) UIExchangeStoreWindow::CreateUI(list);
    });
}

void UIExchangeStoreWindow::CreateUI(const ShopListResponseParam& answer, const Callback<>& onClose) {
    CreateUI(answer.shopList(), onClose);
}

void UIExchangeStoreWindow::CreateUI(const std::vector<ShopProductParam>& shopProductList,
                                     const Callback<>& onClose) {
    // The task is not awaited, so CreateUI returns without waiting for the window to open.
    ShowAsync(shopProductList, onClose);
}

// The list and the callback are taken by value: the task goes on after its first wait, when the
// caller's own objects may be gone.
Task<void> UIExchangeStoreWindow::ShowAsync(std::vector<ShopProductParam> shopProductList,
                                            Callback<> onClose) {
    const auto window =
        co_await OpenAsync<UIExchangeStoreWindow>(WINDOW_NAME, {.nestingPanelNo = 0}, onClose);
    if (window) window->shopProductList_ = shopProductList;
}

void UIExchangeStoreWindow::UpdateInit() {
    if (contentForm_) {
        // An empty list hides the form, and front() is read only when there is a product.
        contentForm_->object().SetActive(!shopProductList_.empty());
        if (!shopProductList_.empty()) contentForm_->Init(shopProductList_.front());
    }
    UICommonWindow::UpdateInit();
}

// ---- Special cards

Task<void> UISpecialCardStoreWindow::CreateUIAsync(Callback<> onClose) {
    UIWaitForOrderWindow::CreateUI(false, true);
    // Unlike the event store button, this asks for one type of store only.
    const auto request = Ref(NewObject<ApiShopListRequest>(ExchangeStoreType::ANNIV_3RD));
    co_await AsyncNetworkManager::SendRequestAsync(request);
    UIWaitForOrderWindow::CloseUI();
    const auto answer = request->GetResponseParam<ShopListResponseParam>();
    // Without an answer there is no window that could report its closing, so onClose is called
    // here and the caller can still go on.
    answer ? CreateWindow(answer, onClose) : onClose();
}

void UISpecialCardStoreWindow::CreateWindow(const ShopListResponseParam& answer, const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UISpecialCardStoreWindow>(WINDOW_NAME, {}, onClose);
    if (!window) return;
    window->CreateProducts(answer.shopList());
    window->InitTimerLabel(answer.end());
}

void UISpecialCardStoreWindow::CreateProducts(std::vector<ShopProductParam> shopList) {
    // Pairs compare by the obtained count first and by shop ID second. A card obtained 0 times
    // with ID "b" comes before one obtained once with ID "a".
    std::ranges::stable_sort(shopList, {}, [](const ShopProductParam& product) {
        return std::pair(product.obtainCount(), product.shopID());
    });
    Dictionary<std::string, ShopProductParam> products;
    std::vector<std::string> cells;
    for (const ShopProductParam& product : shopList) {
        cells.push_back(product.shopID());
        // The cells carry only IDs, and this map leads back to the product. If two products share
        // an ID, both cells show the later one.
        products.insert_or_assign(product.shopID(), product);
    }
    simpleScrollView_->RemoveContents();
    // The products are captured by value, so drawing a cell does not depend on the locals of this
    // method.
    simpleScrollView_->AllocateGrid(cells, [self = Ref(this), products](const EventBase& event) {
        const auto cell = UISimpleScrollView::Location::ToLocation(event);
        const ObjectRef row = ShowCopy(*self->productForm_, cell->location());
        row->GetComponent<UIExchangeStoreProductContent>()->Init(products.find(cell->id)->second);
    });
}

void UISpecialCardStoreWindow::InitTimerLabel(std::int64_t endDate) {
    if (timerLabel_) timerLabel_->StartTimer(TimeUtil::ToDateTime100Nano(endDate));
}

void UISpecialCardStoreButton::OnStart() {
    UICommonButton::OnStart();
    // A button that is always enabled, or one without a Work instance, sets up no watch and keeps
    // its active state.
    if (alwaysEnable_ || !Work::instance()) return;
    Watch(*this, [] {
        // A missing schedule counts as a closed term.
        return Work::schedule() && Work::schedule()->IsValid(TermID);
    }).Subscribe([this](bool isOpen) { object().SetActive(isOpen); });
}

void UISpecialCardStoreButton::OnClickButton() {
    UISpecialCardStoreWindow::CreateUIAsync();
}

}  // namespace Kd521

// The store that sells cards for gems: a window with the card of the running event, and one with a list of
// special cards.
#pragma once

#include "data/reward/ShopProductParam.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UICollectionCardImage;
class UITimerLabelForEndTime;

// A product, and how it is bought.
class UIExchangeStoreProductContent : public SceneObjectBase {
public:
    static constexpr const char* AbilityTitleMessageID = "MSG_ID_GAME_CARD_DETAIL_ABILITY";
    static constexpr const char* CardAbilityMessageID = "MSG_ID_GAME_EVENT_SPECIAL_CARD_ABILITY";

    void Init(const ShopProductParam& param);  // anything but a card draws nothing
    // The limit is the number of purchases left, and both conditions must hold: a limit of 0
    // within the term gives false, as does a limit of 2 outside it.
    static bool CanExchange(const ShopProductParam& param) {
        return param.IsInValidTerm() && param.userLimit() > 0;
    }

private:
    // Empty for a product that has neither an event nor the anniversary type.
    static std::string GetCardProductLabel(const ShopProductParam& product, const CardDataParam& card);
    static std::string GetEventSpecialCardProductLabel(const ShopProductParam& product,
                                                       const CardDataParam& card);
    // Does nothing without a timer label; the end of the term then does not change the row while
    // it is shown.
    void InitTimerLabel(const ShopProductParam& param);
    void InitDisableMask(const ShopProductParam& param);
    // No method of this class lifts the prohibition again.
    void Prohibit();

    void OnTimeOver();
    void OnClickExchangeButton();
    void ExchangeGem();
    // Needs an answer with a balance, which ExchangeGem has checked before calling it.
    void OnSuccessShopUpdate(const ShopUpdateResponseParam& res);
    void OnFailureShopUpdate();

    // Each may be unbound; the masks are tested before use.
    ObjectRef purchased_, expired_, obtained_;  // masks
    // The card, both labels, the item sprite and the button are used without a null test, so they
    // must be bound for a card product.
    Ref<UICollectionCardImage> productCard_;
    Ref<Label> productLabel_, requireItemLabel_;
    Ref<Sprite> requireItemSprite_;
    Ref<Button_Box> button_;
    Ref<UITimerLabelForEndTime> timerLabel_;
    // Kept by Init because the purchase reads the price and the shop ID from it after the click.
    ShopProductParam shopProductParam_;

    TEMPLATE_FIELDS(UIExchangeStoreProductContent, purchased_, expired_, obtained_, productCard_,
                    productLabel_, requireItemLabel_, requireItemSprite_, button_, timerLabel_)
};

// The store of an event: it shows the first product.
class UIExchangeStoreWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "ExchangeStore";

    static void CreateUI(const ShopListResponseParam& answer, const Callback<>& onClose = {});
    static void CreateUI(const std::vector<ShopProductParam>& shopProductList,
                         const Callback<>& onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    // Draws the product before the base class goes on with its own step.
    void UpdateInit() override;
    void UpdateClose() override { CloseBoard(); }

private:
    static Task<void> ShowAsync(std::vector<ShopProductParam> shopProductList, Callback<> onClose);

    // Set once the window has opened; UpdateInit draws only the first entry.
    std::vector<ShopProductParam> shopProductList_;
    Ref<UIExchangeStoreProductContent> contentForm_;

    TEMPLATE_FIELDS(UIExchangeStoreWindow, contentForm_)
};

// Asks for the list anew on each press and opens the window only if one arrives.
class UIExchangeStoreButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

// Shows the products of the ANNIV_3RD store in a scrolling grid, with one timer for the whole
// store beside the timers of the rows.
class UISpecialCardStoreWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "SpecialCardStore";

    static Task<void> CreateUIAsync(Callback<> onClose = {});  // asks the server first
    // For a caller that already has the answer; sends no request.
    static void CreateWindow(const ShopListResponseParam& answer, const Callback<>& onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }

private:
    void CreateProducts(std::vector<ShopProductParam> shopList);  // cards that the player has come last
    // Takes the date as the server's answer gives it and converts it for the timer.
    void InitTimerLabel(std::int64_t endDate);

    Ref<UISimpleScrollView> simpleScrollView_;
    // Copied for each cell, and must carry a UIExchangeStoreProductContent.
    ObjectRef productForm_;
    Ref<UITimerLabelForEndTime> timerLabel_;

    TEMPLATE_FIELDS(UISpecialCardStoreWindow, simpleScrollView_, productForm_, timerLabel_)
};

class UISpecialCardStoreButton : public UICommonButton {
public:
    // The term that the schedule is asked about when the button is not always enabled.
    static constexpr const char* TermID = "TERM_SPECIAL_CARD_STORE";

protected:
    void OnStart() override;
    void OnClickButton() override;

private:
    bool alwaysEnable_ = true;  // else the button is there while the term runs

    TEMPLATE_FIELDS(UISpecialCardStoreButton, alwaysEnable_)
};

}  // namespace Kd521

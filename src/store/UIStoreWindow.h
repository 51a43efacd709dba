// What the stores for chips and gems have in common: six rows, each with a product of the shop that is open.
#pragma once

#include "data/store/ShopType.h"
#include "store/ProductItemObject.h"
#include "store/UIPurchaseWindow.h"

namespace Kd521 {

class UIStoreWindow : public UIPurchaseWindow {
public:
    static constexpr std::int32_t ProductListMaxCount = 6;

    virtual ShopType::ID ShopID() const = 0;  // by the status
    bool IsPurchased() const { return *isPurchased_; }

protected:
    // Opens the store. When nothing can be sold, a window tells of the lack in its place; once sales have
    // ended, whoever lacks nothing reads that there. `onClose` always hears whether something was bought.
    template <class T>
    static Ref<T> Open(const char* lackWindow, std::int32_t nestingPanelNo, bool isLacking,
                       const Callback<bool>& onClose);
    static bool CanSell();
    static void TellOfEnd(const SceneObject& lackWindow);

    void Initialize(ShopSaleStatus status);
    void ResetBuyButton();
    void PurchaseCompletedProcess(const PurchaseResult& result) override;
    void OnPurchaseFailed() override;

    virtual const char* iconSpriteName() const = 0;
    virtual const char* purchasedMessage() const = 0;
    virtual const char* overMessage() const = 0;  // the wallet is full
    virtual void OnBalanceChanged() {}

    ShopSaleStatus ShopSaleType = ShopSaleStatus::Unknown;

private:
    void CreateProductList();
    void SetProductData(const Ref<ProductItemObject>& row);
    void Decorate();
    void OnClickBuyButton(const Ref<ProductItemObject>& row);
    void OnClickBuyBtnDisabled();

    ObjectRef ProductsContainerRoot;
    Ref<ProductItemObject> ProductBase;
    float ProductListYGap = 93;
    std::vector<Ref<ProductItemObject>> ProductList;
    Ref<ProductItemObject> bought_;
    std::shared_ptr<bool> isPurchased_ = std::make_shared<bool>(false);

    TEMPLATE_FIELDS(UIStoreWindow, ProductsContainerRoot, ProductBase, ProductListYGap)
};

template <class T>
Ref<T> UIStoreWindow::Open(const char* lackWindow, std::int32_t nestingPanelNo, bool isLacking,
                           const Callback<bool>& onClose) {
    if (!CanSell()) {
        const auto window = CreateUI(lackWindow, {.nestingPanelNo = 100}, [onClose] { onClose(false); });
        if (window && !isLacking) TellOfEnd(window->object());
        return nullptr;
    }
    const auto isPurchased = std::make_shared<bool>(false);
    const auto window = UICommonWindow::CreateUI<T>(
        T::WINDOW_NAME, {.foregroundParticle = true, .nestingPanelNo = nestingPanelNo},
        [onClose, isPurchased] { onClose(*isPurchased); });
    if (window) static_cast<UIStoreWindow&>(*window).isPurchased_ = isPurchased;
    return window;
}

}  // namespace Kd521

// The stores for chips and gems. Whoever opens one hears whether something was bought: also when it stays
// closed, and another window opens in its place.
#pragma once

#include "data/ResourcesAddress.h"
#include "store/UIStoreWindow.h"

namespace Kd521 {

// Besides its shop, icon and messages, the chip store keeps the balance from before a purchase,
// because the machine wants the gain and not the new total.
class UIChipStoreWindow : public UIStoreWindow {
public:
    static constexpr const char* WINDOW_NAME = "ChipStore";
    static constexpr const char* ChipIconSpriteName = ResourceSpriteName::CoinIconSpriteName;

    static void CreateUI(ShopSaleStatus status, Callback<bool> onClose, bool isLackOfChips = false);

    ShopType::ID ShopID() const override;

protected:
    const char* iconSpriteName() const override { return ChipIconSpriteName; }
    const char* purchasedMessage() const override;
    const char* overMessage() const override;
    void PurchaseCompletedProcess(const PurchaseResult& result) override;
    void OnBalanceChanged() override;

private:
    // Set at the start of PurchaseCompletedProcess and subtracted in OnBalanceChanged, so it means
    // something only once a purchase has completed.
    std::int64_t beforeChip_ = 0;
    ObjectRef warningLabel;

    TEMPLATE_FIELDS(UIChipStoreWindow, warningLabel)
};

// Unlike the chip store this one also knows AnniversarySale, and its title and sale objects follow
// the status.
class UIGemStoreWindow : public UIStoreWindow {
public:
    static constexpr const char* WINDOW_NAME = "GemStore";
    static constexpr const char* GemIconSpriteName = "gem128";

    static void CreateUI(ShopSaleStatus status, Callback<bool> onClose, bool isLackOfGems);

    ShopType::ID ShopID() const override;

protected:
    const char* iconSpriteName() const override { return GemIconSpriteName; }
    const char* purchasedMessage() const override;
    const char* overMessage() const override;
    // Gems have no part in the machine's count, so hiding the warning is enough.
    void OnBalanceChanged() override { warningLabel->SetActive(false); }

private:
    // Takes Normal, Sale or AnniversarySale and throws for other values; CreateUI resolves Unknown
    // first.
    void ShowStatus(ShopSaleStatus status);

    Ref<Label> TitleLabel;
    ObjectRef SalesEffectObject, SalesLabelObject, AnniversarySaleLabelObject;
    ObjectRef warningLabel;

    TEMPLATE_FIELDS(UIGemStoreWindow, TitleLabel, SalesEffectObject, SalesLabelObject,
                    AnniversarySaleLabelObject, warningLabel)
};

}  // namespace Kd521

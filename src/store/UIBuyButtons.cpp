/*
 * Both buttons share everything except OpenStore. On a platform without purchases the collider is
 * switched off at the start; elsewhere a click first calls ProhibitSlotButton on the slot and then
 * opens the store.
 */
#include "store/UIBuyButtons.h"

#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "store/GamePurchaseManager.h"
#include "store/ShopManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBuyChipButton)
REGISTER_COMPONENT(UIBuyGemButton)

void UIBuyChipButton::OnStart() {
    UICommonButton::OnStart();
    // Without a Work the collider stays on, so OnClickButton checks the platform again.
    if (buttonCollider && Work::instance() && !GamePurchaseManager::IsPurchasablePlatform())
        buttonCollider->SetEnabled(false);
}

void UIBuyChipButton::OnClickButton() {
    if (!GamePurchaseManager::IsPurchasablePlatform()) return;
    Work::slot()->ProhibitSlotButton();
    OpenStore();
}

void UIBuyChipButton::OpenStore() {
    ShopManager::OpenTerminationOrChipStore(ShopSaleStatus::Unknown, {}, false);
}
void UIBuyGemButton::OpenStore() {
    ShopManager::OpenTerminationOrGemStore(ShopSaleStatus::Unknown, {}, false);
}

}  // namespace Kd521

/*
 * Puts the chip store or the gem store before the player in the lobby while its sale is on.
 * IsValid lets a dialog come up only if sales have not ended, no purchase is under way and the
 * sale schedule agrees. UpdateInit then opens the store and tells the schedule so, and UpdateRun
 * hands the window's name to FinishAfter.
 */
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "store/GamePurchaseManager.h"
#include "store/InfoWindow_ChipsStoreSale.h"
#include "store/InfoWindow_GemsStoreSale.h"
#include "store/ShopManager.h"
#include "store/UIChipStoreWindow.h"

namespace Kd521 {

namespace {

bool CanOpenStore() {
    return !ShopManager::IsTerminationOfSale() && GamePurchaseManager::isStandby();
}
InfoWindowScheduleManager& Sales() {
    return Work::lobbyInfo()->saleManager();
}

}  // namespace

bool InfoWindow_ChipsStoreSale::IsValid(const InfoParamData& row) {
    return CanOpenStore() && Sales().IsValidChipSaleWindow(TimeUtil::utcTicks());
}
void InfoWindow_ChipsStoreSale::UpdateInit() {
    UIChipStoreWindow::CreateUI(ShopSaleStatus::Sale, {});
    Sales().ViewdChipSaleWindow(TimeUtil::utcTicks());
    InfoWindowBase::UpdateInit();
}
void InfoWindow_ChipsStoreSale::UpdateRun() {
    FinishAfter(UIChipStoreWindow::WINDOW_NAME);
}

bool InfoWindow_GemsStoreSale::IsValid(const InfoParamData& row) {
    return CanOpenStore() && Sales().IsValidGemSaleWindow(TimeUtil::utcTicks());
}
void InfoWindow_GemsStoreSale::UpdateInit() {
    // The chip dialog passes Sale outright; here the status is looked up, so the gem store can
    // also open as the anniversary sale.
    UIGemStoreWindow::CreateUI(ShopManager::GetValidGemShopStatus(), {}, false);
    Sales().ViewdGemSaleWindow(TimeUtil::utcTicks());
    InfoWindowBase::UpdateInit();
}
void InfoWindow_GemsStoreSale::UpdateRun() {
    FinishAfter(UIGemStoreWindow::WINDOW_NAME);
}

}  // namespace Kd521

/*
 * Shows a gem offer that is bound to an event. IsValid filters by sales, running purchases, flags
 * and the event; UpdateInit picks one of two windows by the event's subtype and the player's
 * purchases; UpdateRun waits for that window. spOfferType links the last two: None stands for the
 * once-only window.
 */
#include "store/InfoWindow_SpecialOffer.h"

#include "data/Work.h"
#include "data/event/WorkEventList.h"
#include "data/player/WorkFlag.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkVipPoint.h"
#include "engine/Game.h"
#include "store/GamePurchaseManager.h"
#include "store/ShopManager.h"
#include "store/UISpecialOfferGemsWindow.h"
#include "store/UISpecialOfferOnceTimeGemsWindow.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

namespace {

bool IsRunning(const InfoParamData& row) {
    return Work::events()->IsValidWork(row.eventID(), EventParamType::ID::SP_OFFER);
}

}  // namespace

bool InfoWindow_SpecialOffer::IsValid(const InfoParamData& row) {
    if (ShopManager::IsTerminationOfSale() || !GamePurchaseManager::isStandby()) return false;
    const UserFlagID::ID flag = UserFlagID::NAME_TO_ID(row.paramList()[1]);
    if (flag != UserFlagID::ID::USER_FLAG_NULL) {
        // Either flag closes the offer once it is set. A row whose second parameter maps to the
        // null flag skips both checks, the lobby flag included.
        for (const auto closed : {flag, UserFlagID::ID::USER_FLAG_SPO_INTO_LOBBY}) {
            if (Work::flag()->GetFlag(closed)) return false;
        }
    }
    return IsRunning(row);
}

// Counts the thresholds that vipExp has reached and adds luck, so neighbouring groups share an
// offer. With 600, two are reached: 1 + 2 + 0 gives GemSPO003, and luck 1 gives GemSPO004. Below
// 250 it is the first or second; from 3000 on luck plays no part.
SpecialOfferType InfoWindow_SpecialOffer::OfferFor(std::int64_t vipExp, std::int32_t luck) {
    constexpr std::int64_t FROM[] = {250, 500, 1000};
    if (vipExp >= 3000) return SpecialOfferType::GemSPO006;
    const auto group = std::ranges::count_if(FROM, [vipExp](std::int64_t from) { return vipExp >= from; });
    return static_cast<SpecialOfferType>(1 + group + luck);
}

void InfoWindow_SpecialOffer::UpdateInit() {
    InfoWindowBase::UpdateInit();
    // The event may have ended since IsValid, and its data is read next.
    if (!IsRunning(infoData())) return SetStepFinish();
    openWindowType = Work::events()->GetEventWork(infoData().eventID())->eventData().subType();
    const bool isOnce = openWindowType == EventParamSubType::ID::SPO_ONCE_TIME;
    // Leaves spOfferType at None, which UpdateRun relies on. A player with earlier purchases falls
    // through to the graded offer instead.
    if (isOnce && Work::vipPoint()->Purchased() == 0) return UISpecialOfferOnceTimeGemsWindow::CreateUI({});
    if (!isOnce && openWindowType != EventParamSubType::ID::SPO_DEFAULT) return SetStepFinish();
    spOfferType = OfferFor(Work::expVip()->exp(), Game::current().devices().random->Range(0, 2));
    UISpecialOfferGemsWindow::CreateUI(spOfferType);
}

void InfoWindow_SpecialOffer::UpdateRun() {
    if (!BoardManager::IsClose(UICoinFactoryEffect::WINDOW_NAME)) return;
    FinishAfter(spOfferType == SpecialOfferType::None ? UISpecialOfferOnceTimeGemsWindow::WINDOW_NAME
                                                      : UISpecialOfferGemsWindow::WINDOW_NAME);
}

}  // namespace Kd521

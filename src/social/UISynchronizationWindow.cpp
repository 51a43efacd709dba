/*
 * Shows the account in use beside a second one and lets the player choose which to keep. CreateUI
 * stores the second record, sets up both buttons and calls Fill, which sends the two accounts
 * through the same SetContent. A tap leads to Ask, and AccountSynchronizeManager starts only after
 * the player confirms. The callback for a failure waits in the window until Ask copies it into the
 * confirmation.
 */
#include "social/UISynchronizationWindow.h"

#include "core/LocalTime.h"
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WhoPlays.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "social/AccountSynchronizeManager.h"
#include "ui/dialog/UISimpleConfirmWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UISynchronizationAccountContent)
REGISTER_COMPONENT(UISynchronizationWindow)

void UISynchronizationAccountContent::SetContent(const std::string& facebookID, const std::string& searchID,
                                                 std::int64_t chip, std::int64_t gem, std::int64_t stage,
                                                 std::int64_t createDate) {
    // The picture is asked for at the size of this widget, with fractions cut off: 99.5 becomes
    // 99.
    const Vec2 size = texture_->size();
    userIcon_->Init(facebookID, static_cast<std::int32_t>(size.x), static_cast<std::int32_t>(size.y));
    searchIDLabel_->SetText(searchID);
    chipNumber_->SetChips(chip, 0);
    gemNumber_->SetChips(gem, 0);
    stageNumber_->SetChips(stage, 0);
    const std::int64_t ticks = TimeUtil::ToDateTime100Nano(createDate);
    // The day is that of the device's time zone: 23:30 UTC already shows the next date for a
    // player at UTC+1.
    lastLoginLabel_->SetText(ToLocalTime(ticks).ToString("yyyy-MM-dd"));
}

bool UISynchronizationWindow::CreateUI(const UserDataParam& param, const Callback<>& onFailureSynchronize,
                                       const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UISynchronizationWindow>(WINDOW_NAME, {}, onClose);
    // onFailureSynchronize is not called here, so the caller has to act on false itself.
    if (!window) return false;
    // Must be set before Fill, which reads the second account from it.
    window->facebookUserParam_ = param;
    window->onFailureSynchronize_ = onFailureSynchronize;
    window->facebookButton_->AddDeleTriggerEvent(
        Callback<>(window.get(), [](UISynchronizationWindow& self) { self.Ask(false); }));
    window->guestButton_->AddDeleTriggerEvent(
        Callback<>(window.get(), [](UISynchronizationWindow& self) { self.Ask(true); }));
    window->Fill();
    return true;
}

void UISynchronizationWindow::OnRemove() {
    // Lets go of whatever the callback holds when the window is removed. A confirmation that is
    // already open has its own copy.
    onFailureSynchronize_ = {};
    UICommonWindow::OnRemove();
}

void UISynchronizationWindow::Fill() {
    const auto& me = Work::userInfo();
    // A guest has just logged in to the network to get here, and has no picture of it in the game yet.
    const std::string face = WhoPlays::IsFacebookAccountPlay() ? me->facebookID() : "";
    // Both sides show the stage of the record plus one: stage 4 appears as 5.
    guestContent_->SetContent(face, me->searchID(), Work::chip()->TotalSubtractedBuffer(),
                              Work::gem()->TotalSubtractedBuffer(), me->stage() + 1, me->createdDate());
    const UserDataParam& other = facebookUserParam_;
    // A record without core data gets an empty one in its place, so that the sums below do not
    // read from null.
    const UserCoreDataParam core = other.core() ? other.core() : UserCoreDataParam();
    // Free and purchased amounts are shown as one: 300 and 200 give 500. A sum beyond the range
    // stops at the limit and does not wrap round.
    facebookContent_->SetContent(other.fbID(), other.searchID(), SaturatedSum(core.free(), core.purchased()),
                                 SaturatedSum(core.freeGem(), core.purchasedGem()), other.stage() + 1,
                                 other.created());
}

void UISynchronizationWindow::Ask(bool isGuest) {
    // Settled at the tap and carried by the confirmation, which therefore needs nothing from this
    // window when OK is pressed.
    const std::string kept = isGuest ? Work::userInfo()->searchID() : facebookUserParam_.searchID();
    UISimpleConfirmWindow::CreateUI({.text = MsgManager::GetText("MSG_ID_GAME_SYNCHRONIZATION_CONFIRM"),
                                     .onOK = [isGuest, kept, onFailure = onFailureSynchronize_] {
                                         AccountSynchronizeManager::SynchronizeAccount(isGuest, kept,
                                                                                       onFailure);
                                     }});
}

}  // namespace Kd521

/*
 * Decides whether the two gift windows have something to show, and runs them. UpdateInit opens
 * further windows and passes them callbacks that lead to SetStepFinish, so the step stays open
 * until the player is done with them.
 */
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/gift/WorkGift.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WhoPlays.h"
#include "data/social/WorkFriendList.h"
#include "gift/InfoWindowFriendGift.h"
#include "gift/InfoWindow_ShareGift.h"
#include "gift/UIFriendGiftWindow.h"
#include "gift/UIShareGemCollectWindow.h"
#include "reward/UIComebackWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {

// ---- Friends

bool InfoWindowFriendGift::IsValid(const InfoParamData&) {
    // Either is enough: the flag for friends within the game, or a player who is not a guest.
    const bool hasFriends = GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_INGAME_FRIEND) ||
                            !WhoPlays::IsGuestPlay();
    if (!hasFriends) return false;
    const auto& gift = Work::gift();
    if (gift->canCollectFriendGifts()) return true;
    // While IsInitUpdate is false, the friend count is not consulted and somebody is assumed to be
    // there.
    const bool hasSomebody = !Work::friends()->IsInitUpdate || Work::friends()->GetFirstFriendCount() > 0;
    return gift->canSendFriendGifts() && hasSomebody;
}

void InfoWindowFriendGift::UpdateInit() {
    InfoWindowBase::UpdateInit();
    UIFriendGiftWindow::CreateUI(false, 0, [self = Ref(this)] { self->SetStepFinish(); });
}

// ---- Shared posts

bool InfoWindow_ShareGift::IsValid(const InfoParamData&) {
    return !Work::lobby()->shareGifts().empty();
}

void InfoWindow_ShareGift::UpdateInit() {
    InfoWindowBase::UpdateInit();
    // The gifts may have been handed out while other windows were open.
    if (Work::lobby()->shareGifts().empty()) return SetStepFinish();
    if (Work::lobby()->isOnlyErrorShareGift())
        ShowFailure();
    else
        ShowGifts();
    using enum UserMessageSenderType::ID;
    // Clearing comes last, because both branches read the gifts from the same list. The windows
    // just opened keep working, as they were given finished texts and sums.
    for (const auto sender : {ADMIN, FEED, FEED_RETURN}) Work::lobby()->ClearSpecialGift(sender);
}

// Needs at least one gift, which UpdateInit has checked: newest is dereferenced without a test. Of
// several gifts, only the one sent last provides the message; if its text is empty, a general one
// is used.
void InfoWindow_ShareGift::ShowFailure() {
    const auto gifts = Work::lobby()->shareGifts();
    const auto newest = std::ranges::max_element(gifts, {}, &ReceivedGiftParam::sendDate);
    const std::string text = newest->text().empty() ? "MSG_ID_FEED_ACCESS_TIMEOVER" : newest->text();
    UISimpleMessageWindow::CreateUI({.text = MsgManager::GetText(text, MsgType::ID::MSG_TYPE_FEED),
                                     .btnText = MsgManager::GetText("MSG_ID_GAME_COMMON_BTN_OK"),
                                     .onClose = [self = Ref(this)] { self->SetStepFinish(); }});
}

// Adds up chips and gems and shows them one after the other: gifts of 500 chips, 300 chips and 20
// gems give a window for 800, whose callback opens one for 20. A sum of 0 skips its window, and
// with both at 0 the step finishes at once. Other categories are not counted.
void InfoWindow_ShareGift::ShowGifts() {
    std::int64_t chips = 0, gems = 0;
    for (const ReceivedGiftParam& gift : Work::lobby()->shareGifts()) {
        if (gift.Is(ItemCategory::ID::CHIP)) chips += gift.num();
        if (gift.Is(ItemCategory::ID::GEM)) gems += gift.num();
    }
    const Callback<> finish = [self = Ref(this)] { self->SetStepFinish(); };
    const Callback<> showGems = [gems, finish] {
        if (gems > 0)
            UIShareGemCollectWindow::CreateUI(gems, finish);
        else
            finish();
    };
    if (chips > 0)
        UIComebackWindow::CreateUI(chips, showGems);
    else
        showGems();
}

}  // namespace Kd521

// Every kind of window that can greet the player in the lobby.
#include "event/InfoWindowRankings.h"
#include "gift/InfoWindowFriendGift.h"
#include "gift/InfoWindow_ShareGift.h"
#include "mission/InfoWindowDailyMission.h"
#include "reward/InfoWindowBonusRoulette.h"
#include "reward/InfoWindowConsecutiveLoginBonus.h"
#include "reward/InfoWindowVipLoginBonus.h"
#include "reward/InfoWindow_WelcomeBonus.h"
#include "social/InfoWindowConnectToFacebook.h"
#include "social/InfoWindow_InviteWindow.h"
#include "social/InfoWindow_LikeFanPage.h"
#include "store/InfoWindow_ChipsStoreSale.h"
#include "store/InfoWindow_GemsStoreSale.h"
#include "store/InfoWindow_SpecialOffer.h"
#include "ui/dialog/info/InfoWindowMessages.h"

namespace Kd521 {
namespace {

// Builds the table entry for one window class. T needs a static IsValid and a constructor that
// takes an InfoParamData row. The lambda captures nothing and returns the base type, so classes of
// different types fit into one table.
template <class T>
constexpr InfoWindowKind KindOf(InfoWindowType::ID type) {
    return {type, T::IsValid,
            [](const InfoParamData& row) -> Ref<InfoWindowBase> { return NewObject<T>(row); }};
}

using enum InfoWindowType::ID;
// A new kind of window needs a line here, or FindInfoWindowKind does not know it. Each type should
// stand here once: the search stops at the first match, so a second entry would never be reached.
constexpr InfoWindowKind KINDS[] = {
    KindOf<InfoWindow_StandardMessage>(STANDARD_MESSAGE),
    KindOf<InfoWindow_WelcomeBonus>(WELCOME_BONUS),
    KindOf<InfoWindow_LikeFanPage>(LIKE_FAN_PAGE),
    KindOf<InfoWindow_InviteWindow>(INVITE_CHECK),
    KindOf<InfoWindow_ShareGift>(SHARE_GIFT_CHECK),
    KindOf<InfoWindow_ExternalLinkMessage>(EXTERNAL_LINK_MESSAGE),
    KindOf<InfoWindow_RankingResult>(RANKING_RESULT),
    KindOf<InfoWindowBonusRoulette>(BONUS_ROULETTE),
    KindOf<InfoWindow_SpecialOffer>(SPECIAL_OFFER),
    KindOf<InfoWindowRankingHelp>(RANKING_HELP),
    KindOf<InfoWindow_ChipsStoreSale>(SALE2X_CHIPS_STORE),
    KindOf<InfoWindow_GemsStoreSale>(SALE2X_GEMS_STORE),
    KindOf<InfoWindowVipLoginBonus>(VIP_LOGIN_BONUS),
    KindOf<InfoWindowFriendGift>(FRIEND_GIFT),
    KindOf<InfoWindowConnectToFacebook>(CONNECT_TO_FACEBOOK),
    KindOf<InfoWindowConsecutiveLoginBonus>(CONSECUTIVE_LOGIN_BONUS),
    KindOf<InfoWindowDailyMission>(DAILY_MISSION),
    KindOf<InfoWindowDailyMissionClear>(DAILY_MISSION_CLEAR),
};

}  // namespace

const InfoWindowKind* FindInfoWindowKind(InfoWindowType::ID type) {
    // Searches from the front by type: WELCOME_BONUS matches the second entry and returns its
    // address, which stays valid for the whole run. A type that is not listed gives null, so
    // callers have to check.
    const auto* const kind = std::ranges::find(KINDS, type, &InfoWindowKind::type);
    return kind == std::end(KINDS) ? nullptr : kind;
}

}  // namespace Kd521

// Players on the map: everybody stands on the stage that is to be played next.
#include "app/SystemMain.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkPlayer.h"
#include "data/player/WorkUserInfo.h"
#include "data/social/WorkFriendList.h"
#include "lobby/map/CasinoLobbyStageMap.h"

namespace Kd521 {

// An event's map may be entered before anybody has asked for the friends.
Task<void> CasinoLobbyStageMap::CreateUserIconsAsync() {
    if (Work::lobby()->isEventMap() && !Work::friends()->IsInitUpdate) {
        co_await Work::friends()->UpdateFriendListAsync(SystemMain::IsFacebookAccountPlay(), &object());
        // The map and the work data can both be gone after the wait, and CreateIcons needs them.
        if (!alive() || !Work::friends()) co_return;
    }
    CreateIcons();
}

// Only works out who stands where. The icons themselves are made by UpdateUserIcons, as a stage
// may not exist until the view comes near it.
void CasinoLobbyStageMap::CreateIcons() {
    constexpr std::size_t MAX_DISPLAY_USER_ICON_COUNT_PER_STAGE = 3;
    for (const auto& [stage, players] : stageUsers_) {
        for (const ObjectRef& icon : players.icons) {
            if (icon) icon->Destroy();
        }
    }
    stageUsers_.clear();
    // UpdateUserIcons compares these two with the current values and starts over when either has
    // changed.
    friendChanges_ = Work::friends()->changes();
    ownName_ = Work::userInfo()->UserName();
    if (!factory_) return;
    const auto placeOf = [](std::int64_t cleared, std::int32_t last) {
        // One past the last cleared stage, but not past the end: with 20 stages, 4 cleared give 5,
        // and 20 cleared give 20. Clamped before the cast, so that it fits into 32 bits.
        return static_cast<std::int32_t>(std::clamp<std::int64_t>(cleared + 1, 0, last));
    };
    const DicAreaDataParam& area = factory_->area();
    // The player goes in before the friends and so has the front place. That counts towards the
    // limit of three, which leaves room for two friends on this stage.
    stageUsers_[placeOf(GetClearStageCount(), area.creatableStageCount())].players.push_back(
        {Work::userInfo()->facebookID(), ownName_});
    const auto stages = static_cast<std::int32_t>(area.stageData().size());
    for (const auto& one : Work::friends()->GetAllFriends()) {
        auto& standing = stageUsers_[placeOf(one->GetStage(Work::lobby()->lobbyMapID()), stages)].players;
        if (standing.size() < MAX_DISPLAY_USER_ICON_COUNT_PER_STAGE)
            standing.push_back({one->facebookID(), one->name()});
    }
}

void CasinoLobbyStageMap::UpdateUserIcons() {
    constexpr Vec3 OVERLAP_USER_ICON_OFFSET{10, -10, 0};
    if (Work::friends()->changes() != friendChanges_ || Work::userInfo()->UserName() != ownName_)
        CreateIcons();
    for (auto& [number, players] : stageUsers_) {
        // If the first icon is gone, the whole group is made anew, as soon as its stage is there.
        if (players.icons.empty() || !players.icons.front()) {
            players.icons.clear();
            const auto stage = GetStage(number);
            if (!stage) continue;
            for (const auto& player : players.players) {
                const auto behind = static_cast<std::int32_t>(players.icons.size());
                const ObjectRef icon = MapFactoryNormalArea::CreateUserIcon(*stage, player, behind);
                // If not even the first icon could be made, the list stays empty and the next
                // frame tries again.
                if (!icon) break;
                // The one in front stays in place; the third, with two before it, moves by 20 to
                // the right and 20 down.
                icon->SetPosition(icon->position() + OVERLAP_USER_ICON_OFFSET * static_cast<float>(behind));
                players.icons.push_back(icon);
            }
        }
        // Hidden while a cleared stage is celebrated and the next one opens.
        for (const ObjectRef& icon : players.icons) SafeSetActive(icon, step_ == ScrollMapStep::NOMAL);
    }
}

}  // namespace Kd521

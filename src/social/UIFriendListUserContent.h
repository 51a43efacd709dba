// A row of the friend list: it shows what the list is sorted by.
#pragma once

#include "data/social/FriendPlayerData.h"
#include "event/UIUserContent.h"

namespace Kd521 {

class UIFriendListUserContent : public UIUserContent {
public:
    using UIUserContent::InitUserContent;
    using UIUserContent::InitUserContentAsync;
    void InitUserContent(const Ref<WorkRankUser>& user, bool isEventGroupRanking) override;
    void InitUserContentAsync(AbstractPlayerData& player);
    void SetUserProfileButton(const std::string& searchID, bool isMe) override {
        SetLiveProfileButton(searchID, isMe);
    }

    void SetScore(FriendSortType::ID type);
    void OnSort(FriendSortType::ID type);  // the row appears anew

protected:
    void Reset() override;
    void FrameUpdate() override;
    void FollowOwnName() override;

private:
    static std::int64_t ownChips();
    void InitChip();
    void ShowChips(std::int64_t chips);
    void ShowIcon(const char* sprite);  // none without a name

    Ref<Sprite> scoreIcon, eventIcon;
    Ref<Label> scoreLabel;
    FriendSortType::ID sortType = FriendSortType::ID::TOTAL_CHIP;

    TEMPLATE_FIELDS(UIFriendListUserContent, scoreIcon, eventIcon, scoreLabel)
};

}  // namespace Kd521

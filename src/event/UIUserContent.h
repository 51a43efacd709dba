// The row of a player in any list: the rankings, friends, who has stolen a piece. Its widgets are found below
// it by name when its template is read; one that a template lacks is left out.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/event/WorkRankUser.h"
#include "engine/Fields.h"
#include "engine/Task.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "social/UIFacebookIcon.h"
#include "ui/widget/numbers/Number.h"

namespace Kd521 {

class UIUserContent : public SceneObjectBase {
public:
    static constexpr const char* DAILY_RANK = "DailyRank";
    static constexpr const char* EVENT_RANK = "EventRank";
    static constexpr const char* SCORE_LABEL = "ScoreLabel";
    static constexpr const char* USER_NAME_LABEL = "UserNameLabel";
    static constexpr const char* YOU_ICON = "YouIcon";
    static constexpr const char* USER_ICON = "FacebookIcon";
    static constexpr const char* CONTENT_CHARA = "character";
    static constexpr const char* CONTENT_FADE = "fade";
    static constexpr const char* CONTENT_FADE_RIGHT = "fade_right";
    static constexpr const char* CONTENT_BG = "bg";
    static constexpr const char* ACCE_00 = "Acce00";
    static constexpr const char* ACCE_01 = "Acce01";
    static constexpr Color FADE_GOLD = Color::Rgb(0xB7B25F);
    static constexpr Color FADE_SILVER = Color::Rgb(0xB3B3B3);
    static constexpr Color FADE_BRONZE = Color::Rgb(0xBF4C4B);

    const std::string& searchID() const;

    // The entrant is shared with the ranking that keeps it, so that the row sees what changes there.
    virtual void InitUserContent(const Ref<WorkRankUser>& user, bool isEventGroupRanking);
    virtual void InitUserContent(const Ref<WorkRankUser>& user, bool isEventGroupRanking,
                                 std::int32_t groupUserCount);

    // For entrants that no ranking keeps.
    void InitUserContentAsync(const ScoreRankingUserParam& entrant, bool isEventGroupRanking,
                              std::int32_t groupUserCount);
    void InitUserContentAsync(const StageProgressRankingUserParam& entrant, bool isEventGroupRanking);
    void InitUserContentAsync(const std::string& name, std::int64_t score, std::int32_t rank,
                              const std::string& facebookID, const std::string& searchID,
                              const std::string& favoriteCardID, bool isEventGroupRanking);

    // --- single widgets ---
    void InitUserNameLabel(const std::string& name);
    void InitYouIcon(bool isMe);
    void InitScoreLabel(std::int64_t score);
    void InitStageLabel(std::int64_t stage);
    void SetScoreLabel(std::int64_t score);  // counts up or down to the score
    void InitFrame(bool isMe);
    void InitUserIcon(const std::string& facebookID);
    void InitRankUI(std::int32_t rank, bool isEventGroupRanking);
    // The picture of a card behind the row.
    Task<void> SetBG(std::string cardID);
    virtual void SetUserProfileButton(const std::string& searchID, bool isMe);
    virtual void UpdateRankUI();
    void UpdatePreUserParam();

    static Color GetRankColor(std::int32_t rank);
    static std::string GetRankAcceSprite(std::int32_t rank);
    bool IsEnableAcce() const { return curUserParam_->rank < 4; }

protected:
    void Reset() override;
    void FrameUpdate() override;
    virtual void FollowOwnName();  // when the player has changed it
    // For rows that are made while their list is open: the button works in any case.
    void SetLiveProfileButton(const std::string& searchID, bool isMe);

    Ref<WorkRankUser> curUserParam_ = WorkRankUser::Create();
    Ref<WorkRankUser> preUserParam_ = WorkRankUser::Create();  // what was drawn last
    std::string ownName_;                                      // the player's name, as last seen

    bool enableProfileButton_ = true;
    bool enableRank_ = true;
    bool enableMyFrame_ = true;
    bool usePlayerFavoriteCard = true;

    Ref<Kd384varn::Number> scoreNumber_;
    Ref<Label> nameLabel_, maxLabel_, rankLabel_;
    Ref<Sprite> youIcon_, card_, specialIcon_, bg_, acce00_, rankIcon_;
    Ref<UIFacebookIcon> userIcon_;

private:
    void HideCard();
    void ShowEdges(bool isShown);  // of the card
    void DimInNestedLists();

    std::int32_t cardLoad_ = 0;  // number of the newest load of a card

    TEMPLATE_FIELDS(UIUserContent, enableProfileButton_, enableRank_, enableMyFrame_, usePlayerFavoriteCard,
                    scoreNumber_, nameLabel_, maxLabel_, youIcon_, card_, specialIcon_, bg_, acce00_,
                    userIcon_)
};

}  // namespace Kd521

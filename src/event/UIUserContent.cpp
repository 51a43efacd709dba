/*
 * Fills the row of a player and keeps the row of the player's own account up to date. The variants
 * that take loose values wrap them in a WorkRankUser and pass it to the one that stores it as the
 * current entrant and sets the widgets from it. FrameUpdate then compares that entrant, the record
 * of what was drawn and the user info, and loads the card again when they differ. The card's
 * picture comes later than the rest, so SetBG numbers its loads.
 */
#include "event/UIUserContent.h"

#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Panel.h"
#include "social/UIUserProfileButton.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIUserContent)

void UIUserContent::Reset() {
    // A child that is missing sets its widget to null, and the methods that use the widget test
    // for that.
    const auto find = [&]<class T>(Ref<T>& widget, const char* name) {
        const auto child = object().FindBelow(name);
        widget = child ? child->template GetComponent<T>() : nullptr;
    };
    find(scoreNumber_, SCORE_LABEL);
    find(nameLabel_, USER_NAME_LABEL);
    find(maxLabel_, "MaxLabel");
    find(youIcon_, YOU_ICON);
    find(card_, CONTENT_CHARA);
    find(specialIcon_, "t_special_icon");
    find(bg_, CONTENT_BG);
    find(acce00_, ACCE_00);
    find(userIcon_, USER_ICON);
}

const std::string& UIUserContent::searchID() const {
    // Can be asked before the row is filled, since the current entrant starts as a record of its
    // own and not as null.
    return curUserParam_->searchID();
}

// ---- The whole row

void UIUserContent::InitUserContent(const Ref<WorkRankUser>& user, bool isEventGroupRanking) {
    // Has to come first: InitRankUI ignores its rank argument and UpdateRankUI reads the rank from
    // here, as UpdatePreUserParam does with its values.
    curUserParam_ = user;
    InitUserNameLabel(user->name());
    InitYouIcon(user->isMe());
    InitFrame(user->isMe());
    InitUserIcon(user->facebookID());
    InitScoreLabel(user->rankScore());
    InitRankUI(user->rank, isEventGroupRanking);
    // Not awaited, so the button and the record of what was drawn do not wait for the picture.
    SetBG(user->favoriteCardID());
    SetUserProfileButton(user->searchID(), user->isMe());
    // Comes last, so that FrameUpdate finds the drawn record in step with the entrant.
    UpdatePreUserParam();
}

void UIUserContent::InitUserContent(const Ref<WorkRankUser>& user, bool isEventGroupRanking,
                                    std::int32_t groupUserCount) {
    InitUserContent(user, isEventGroupRanking);
    // In a group of 50 players the label reads "/50"; outside group rankings it is left as it is.
    if (isEventGroupRanking && maxLabel_) maxLabel_->SetText(fmt::format("/{}", groupUserCount));
}

void UIUserContent::InitUserContentAsync(const ScoreRankingUserParam& entrant, bool isEventGroupRanking,
                                         std::int32_t groupUserCount) {
    InitUserContent(WorkRankUser::Create(entrant.name(), entrant.score(), entrant.rank(),
                                         entrant.facebookID(), entrant.searchID(), entrant.favoriteCardID()),
                    isEventGroupRanking, groupUserCount);
}

void UIUserContent::InitUserContentAsync(const StageProgressRankingUserParam& entrant,
                                         bool isEventGroupRanking) {
    InitUserContentAsync(entrant.name(), entrant.ClearTime(), entrant.rank(), entrant.facebookID(),
                         entrant.searchID(), entrant.favoriteCardID(), isEventGroupRanking);
}

void UIUserContent::InitUserContentAsync(const std::string& name, std::int64_t score, std::int32_t rank,
                                         const std::string& facebookID, const std::string& searchID,
                                         const std::string& favoriteCardID, bool isEventGroupRanking) {
    InitUserContent(WorkRankUser::Create(name, score, rank, facebookID, searchID, favoriteCardID),
                    isEventGroupRanking);
}

// The player's own row follows card and name, which can be changed in the profile that it opens.
void UIUserContent::FrameUpdate() {
    if (!Work::userInfo() || !curUserParam_->isMe()) return;
    if (Work::userInfo()->UserName() != ownName_) FollowOwnName();
    if (!usePlayerFavoriteCard) return;
    const std::string& own = Work::userInfo()->favoriteCardID();
    const std::string& shown = curUserParam_->favoriteCardID();
    // Nothing is to be done when the drawn, the current and the own card agree. If A is drawn and
    // current but the player now has B, both records take B and the picture is loaded. The
    // comparison with the drawn card also notices a change made by a ranking that shares the
    // entrant.
    if (shown == preUserParam_->favoriteCardID() && shown == own) return;
    // Both records change before the load starts, so the next frame finds them equal and does not
    // start another.
    curUserParam_->SetFavoriteCardID(own);
    preUserParam_->SetFavoriteCardID(own);
    SetBG(own);
}

// The first name that is seen needs no update: the row was made with it.
void UIUserContent::FollowOwnName() {
    // The new name is taken over at once, so that FrameUpdate does not come here again in the next
    // frame.
    const std::string before = std::exchange(ownName_, Work::userInfo()->UserName());
    if (!before.empty()) InitUserNameLabel(ownName_);
}

// ---- Single widgets

void UIUserContent::InitUserNameLabel(const std::string& name) {
    if (nameLabel_) nameLabel_->SetText(name);
}
void UIUserContent::InitYouIcon(bool isMe) {
    if (youIcon_) youIcon_->object().SetActive(isMe);
}
void UIUserContent::InitScoreLabel(std::int64_t score) {
    if (!scoreNumber_) return;
    // The format is set anew each time, because InitStageLabel uses the same widget with another
    // first argument.
    scoreNumber_->SetSIPrefix(true, 3, 3, true, false);
    scoreNumber_->InitText(score);
}
void UIUserContent::InitStageLabel(std::int64_t stage) {
    if (!scoreNumber_) return;
    scoreNumber_->SetSIPrefix(false, 3, 3, true, false);
    scoreNumber_->InitText(stage);
}
void UIUserContent::SetScoreLabel(std::int64_t score) {
    if (scoreNumber_) scoreNumber_->SetText(score, Number::LAST_TIME);
}

void UIUserContent::InitFrame(bool isMe) {
    // With the flag off, both frames keep the state they have.
    if (!enableMyFrame_) return;
    SafeSetActive(object().FindBelow("ContentFrame"), !isMe);
    SafeSetActive(object().FindBelow("MyFrame"), isMe);
}

void UIUserContent::InitUserIcon(const std::string& facebookID) {
    constexpr float BORDER = 8;
    if (!userIcon_) return;
    const auto child = userIcon_->object().FindBelow("frame");
    const auto frame = child ? child->GetComponent<Sprite>() : nullptr;
    // The picture is 8 narrower than its frame: a frame 108 wide gives a square of 100. Without a
    // frame the icon's own width counts in full. The cast below cuts off a fraction.
    const float width =
        frame ? frame->size().x - BORDER : userIcon_->object().GetComponent<Widget>()->size().x;
    const auto side = static_cast<std::int32_t>(width);
    userIcon_->Init(facebookID, side, side, 0, true);
}

void UIUserContent::SetUserProfileButton(const std::string& searchID, bool isMe) {
    const auto profile = GetComponentInChildren<UIUserProfileButton>(true);
    if (!profile) return;
    // A row without the button hides it and does not hand it a player.
    if (!enableProfileButton_) return profile->object().SetActive(false);
    profile->ShowPlayer(searchID, isMe);
}

void UIUserContent::SetLiveProfileButton(const std::string& searchID, bool isMe) {
    const auto profile = GetComponentInChildren<UIUserProfileButton>(true);
    if (!profile) return;
    // Does not look at enableProfileButton_, unlike SetUserProfileButton, and registers the button
    // before it learns its player.
    profile->RegisterButton();
    profile->ShowPlayer(searchID, isMe);
}

void UIUserContent::UpdatePreUserParam() {
    // The values are copied one by one. If both members held the same record, they would always be
    // equal and FrameUpdate could not notice that a ranking has changed the entrant.
    preUserParam_->SetRankScore(curUserParam_->rankScore());
    preUserParam_->rank = curUserParam_->rank;
    preUserParam_->SetFavoriteCardID(curUserParam_->favoriteCardID());
}

// ---- The rank

void UIUserContent::InitRankUI(std::int32_t, bool isEventGroupRanking) {
    if (!enableRank_) return;
    // At most one of the two is shown: DailyRank outside group rankings, EventRank within them.
    // Label and icon are taken from the one that is shown; if it is missing, those found earlier
    // stay in use.
    for (const auto& [name, isShown] :
         {std::pair(DAILY_RANK, !isEventGroupRanking), {EVENT_RANK, isEventGroupRanking}}) {
        const auto art = object().FindBelow(name);
        if (!art) continue;
        art->SetActive(isShown);
        if (!isShown) continue;
        rankLabel_ = art->GetComponentInChildren<Label>(true);
        rankIcon_ = art->GetComponentInChildren<Sprite>(true);
    }
    UpdateRankUI();
}

void UIUserContent::UpdateRankUI() {
    const std::int32_t rank = curUserParam_->rank;
    if (rankLabel_) rankLabel_->SetText(std::to_string(rank));
    if (rankIcon_) rankIcon_->SetSprite(RankingUtil::GetRankIconSpriteName(rank));
    if (bg_) bg_->SetColor(GetRankColor(rank));
    if (!acce00_) return;
    // The sprite is set even where it is then hidden: rank 4 gets Frame_Normal, but IsEnableAcce
    // holds only below 4 and the object is switched off.
    acce00_->SetSprite(GetRankAcceSprite(rank));
    acce00_->object().SetActive(IsEnableAcce());
}

Color UIUserContent::GetRankColor(std::int32_t rank) {
    if (rank == 1) return FADE_GOLD;
    if (rank == 2) return FADE_SILVER;
    if (rank == 3) return FADE_BRONZE;
    return BLACK;
}

std::string UIUserContent::GetRankAcceSprite(std::int32_t rank) {
    constexpr const char* FRAMES[] = {"Frame_Gold", "Frame_Silver", "Frame_Bronze"};
    // The test of the range guards the index: rank 1 reads FRAMES[0] and rank 3 FRAMES[2], while 0
    // and 4 get the normal frame.
    return 1 <= rank && rank <= 3 ? FRAMES[rank - 1] : "Frame_Normal";
}

// ---- The card

// Only the newest card may show itself: an older one can take longer to load.
Task<void> UIUserContent::SetBG(std::string cardID) {
    // If loads 1 and 2 overlap, the counter stands at 2 when load 1 resumes, so load 1 ends
    // without touching the picture. An empty card raises the counter too, so a picture still on
    // its way cannot come back after HideCard.
    const std::int32_t load = ++cardLoad_;
    const CardDataParam card = CardDataManager::GetCard(cardID);
    if (card.IsNull()) {
        HideCard();
    } else if (card_) {
        // A new row's picture has no place yet; its special icon can take longer to load.
        if (card_->sprite().empty()) card_->object().SetActive(false);
        co_await UISpriteUtil::ChangeCardImageAsync(card_, specialIcon_, card);
        // The row can be gone after the wait, so alive() is asked before a member is read.
        if (!alive() || !card_ || load != cardLoad_) co_return;
        SceneObject& picture = card_->object();
        picture.SetActive(true);
        // Place and scale belong to the new card and are set after its load, since the former
        // picture can be in view until then.
        picture.SetPosition({card.clipOffsetX(), card.clipOffsetY(), 0});
        picture.SetScale({card.clipScaleX(), card.clipScaleY(), 1});
        ShowEdges(true);
    }
    DimInNestedLists();
}

// Players can take back the card that they have chosen.
void UIUserContent::HideCard() {
    for (const auto& picture : {card_, specialIcon_}) {
        UISpriteUtil::ForgetCardImage(picture);
        if (picture) picture->object().SetActive(false);
    }
    ShowEdges(false);
}

void UIUserContent::ShowEdges(bool isShown) {
    SafeSetActive(object().FindBelow(CONTENT_FADE), isShown);
    SafeSetActive(object().FindBelow(CONTENT_FADE_RIGHT), isShown);
}

// In a list within a list the picture would outshine the rest.
void UIUserContent::DimInNestedLists() {
    constexpr Color BG_LIGHT{200 / 255.F, 200 / 255.F, 200 / 255.F, 1};
    std::int32_t clipping = 0;
    // Without a card widget the walk does not start, the count stays 0 and the method returns
    // before it uses card_.
    for (const SceneObject* above = card_ ? &card_->object() : nullptr; above; above = above->parent()) {
        const auto panel = above->GetComponent<Panel>();
        // Counts the clipping panels from the card upwards and stops at the second. With a single
        // one, as in a plain list, the colours stay as they are.
        if (panel && panel->clips() && ++clipping == 2) break;
    }
    if (clipping < 2) return;
    card_->SetColor(BG_LIGHT);
    if (specialIcon_) specialIcon_->SetColor(BG_LIGHT);
}

}  // namespace Kd521

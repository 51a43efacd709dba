/*
 * Writes posts for the player's friends and hands them to the network's share dialog.
 * ShareData::Create loads the table row of a feed and builds the post's ID, picture and link; a
 * method for the occasion then fills names and numbers into the texts and may swap the picture.
 * The Share overloads put picture and texts into the link as well, open the dialog, and report a
 * sent post to the game server. The caller's action runs after that report, or directly if nothing
 * was sent.
 */
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkPlayer.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataParam.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/social/FacebookGameManager.h"
#include "data/social/FacebookManager.h"
#include "data/social/FeedDataManager.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkExpVip.h"
#include "engine/device/Http.h"
#include "net/GameConnectionManager.h"
#include "net/GameNetConfig.h"
#include "net/GameResponseParam.h"

namespace Kd521 {
namespace {

// A setting: what a hosted server's address has behind the name of its project.
constexpr std::string_view HOST_SUFFIX = ".host.example/game/";
constexpr std::string_view SERVICE = "gameService";

// Takes its text by value, so the calls can be nested and the source string stays unchanged.
std::string Without(std::string text, std::string_view part) {
    ReplaceAll(text, part, "");
    return text;
}

// Without "$$", which marks the places to fill in: a name must not bring such places into a text.
std::string PlayerName() {
    return Without(Work::player()->name(), "$$");
}

std::string Short(std::int64_t number) {
    return MsgManager::ToSIPrefixStr(number, SIPrefixParameter::GetIntDigitsOnly);
}

// "1.25", ".5", and nothing for 0.
std::string TwoDecimals(double number) {
    std::string text = fmt::format("{:.2f}", number);
    // Zeros are cut only as far as the point, so 10 goes from "10.00" to "10." and keeps its own
    // zero once the point is dropped. 0.5 goes from "0.50" to "0.5" and then ".5"; 0 goes from
    // "0.00" to "0" and then to nothing.
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    if (text.starts_with("0")) text.erase(0, 1);
    return text;
}

// Puts no slash between domain and folder, so the domain has to end in one. The name comes without
// its extension.
std::string SharedPicture(const std::string& name) {
    return FacebookGameManager::shareIconDomain() + FacebookGameManager::SHARE_IMAGE_DIR + name + ".png";
}

template <class... Names>
std::string Describe(const FacebookGameManager::ShareData& data, const Names&... names) {
    // The limit is filled in before the names, so that the text of a name is never searched for
    // the number's place. The order of the names is the order of the places in the description.
    const std::int32_t limit = FeedDataManager::GetFeedParam(data.feedDataID).limitNum();
    return MsgManager::ReplaceName(MsgManager::ReplaceNum(data.linkDescription, limit), names...);
}

std::string Reward(const std::string& feedID) {
    return Short(FeedDataManager::GetFeedParam(feedID).itemData().num());
}

}  // namespace

// ---- A post

FacebookGameManager::ShareData FacebookGameManager::ShareData::Create(const std::string& feedID) {
    // The texts still contain their places to fill in when this returns; the Share methods
    // complete them. The domain may still be empty here, in which case the picture is just the
    // path from the row.
    const FeedParamData row = FeedDataManager::GetFeedParam(feedID);
    ShareData data{
        .feedDataID = feedID, .linkTitle = row.linkTitle(), .linkDescription = row.descriptionName()};
    const std::string& domain = shareIconDomain();
    // Adds a slash only between a domain that lacks one and the path: "host" and "a.png" give
    // "host/a.png", and so does "host/".
    data.picture = domain + (domain.empty() || domain.ends_with('/') ? "" : "/") + row.pictureURL();
    // Player and second make up the ID: search ID 55 at time 1000 gives "55_1000". The link below
    // carries this ID, so it has to be set first.
    data.contributeID = fmt::format("{}_{}", Work::userInfo()->searchID(), TimeUtil::unixTime());
    data.link = fmt::format("{}?{}={}&appID={}&project={}", GetShareURL(), FEED_DATA_KEY,
                            UrlEscape(data.contributeID), UrlEscape(FacebookManager::appID()),
                            UrlEscape(GetProjectName()));
    // The row's own texts come first; its message texts only fill the gaps.
    if (data.linkTitle.empty()) data.linkTitle = row.linkTitleMsg();
    if (data.linkDescription.empty()) data.linkDescription = row.descriptionNameMsg();
    return data;
}

// The share page lies beside the game service: the service's name is cut from the game's address
// and "gift" takes its place.
std::string FacebookGameManager::GetShareURL() {
    return Without(GameNetConfig::GAME_URL(), SERVICE) + "gift";
}

std::string FacebookGameManager::GetProjectName() {
    // Peels the address down to the project: service first, then the scheme, then the host's
    // suffix. For a project "abc" on such a host "abc" is left. The suffix must match as a whole,
    // or it stays in the result.
    return Without(Without(Without(GameNetConfig::GAME_URL(), SERVICE), "https://"), HOST_SUFFIX);
}

std::string FacebookGameManager::AddURLParam(const std::string& link, const std::string& picture,
                                             const std::string& title, const std::string& description) {
    // The link must already have its "?" and a first parameter, as Create gives it, because the
    // rest is joined on with "&". The link itself is not escaped again.
    return fmt::format("{}&image={}&title={}&description={}", link, UrlEscape(picture), UrlEscape(title),
                       UrlEscape(description));
}

void FacebookGameManager::Share(const std::string& title, const std::string& description, ShareData data,
                                const Action& action) {
    // The finished title and description are used twice, in the link and as the dialog's own
    // texts. Those inside data are ignored here, since they may still have open places.
    Share(data.feedDataID, title, description, data.picture, data.contributeID,
          AddURLParam(data.link, data.picture, title, description), action);
}

void FacebookGameManager::Share(const std::string& feedID, const std::string& title,
                                const std::string& description, const std::string& picture,
                                const std::string& contributeID, const std::string& link,
                                const Action& action) {
    const auto finish = [action] {
        if (action) action();
    };
    const auto onShared = [=](const std::optional<FacebookManager::DialogAnswer>& answer) {
        // A missing answer, an error or a cancelled dialog means there is nothing to report, so
        // the game server is not told and the action runs right away.
        if (!answer || !answer->error.empty() || answer->isCancelled) return finish();
        // The action waits for the server but does not depend on its verdict: the answer is
        // ignored, and the player goes on even if the report failed.
        GameConnectionManager::FacebookShared(contributeID, feedID,
                                              [finish](const GameResponseParam&) { finish(); });
    };
    FacebookManager::FeedShare(link, title, description, picture, onShared, finish);
}

// ---- The texts of a post

std::string FacebookGameManager::CommonReplaceLinkDescription(const std::string& feedID) {
    // The limit goes to the number's place and the amount of the reward item to the name's place;
    // both come from the same row.
    const FeedParamData row = FeedDataManager::GetFeedParam(feedID);
    return MsgManager::ReplaceName(MsgManager::ReplaceNum(row.descriptionName(), row.limitNum()),
                                   row.itemData().numToStr());
}
std::string FacebookGameManager::CommonReplaceLinkTitle(const std::string& title, const std::string& feedID) {
    return MsgManager::ReplaceNum(title, FeedDataManager::GetFeedParam(feedID).limitNum());
}

// Joins the machine's short name, the fixed middle part and the word for the level: "abc" at LV2
// with a serial number gives "abc_shareImage_MegaWin_0". A level outside LV1 to LV3 adds no word,
// and a machine without basic data leaves the front empty.
std::string FacebookGameManager::GetBigWinImageName(const std::string& slotID, WIN_LEVEL level,
                                                    bool hasSerialNumber) {
    const auto word = [&]() -> std::string_view {
        switch (level) {
            case WIN_LEVEL::LV1:
                return BIG_WIN;
            case WIN_LEVEL::LV2:
                return MEGA_WIN;
            case WIN_LEVEL::LV3:
                return EPIC_WIN;
            default:
                return "";
        }
    };
    const SlotBasicParam machine = SlotMachineDataManager::GetSlotMachineParam(slotID).basic();
    return fmt::format("{}{}{}{}", machine ? machine.slotShortName() : "", SHARE_IMAGE_BASE, word(),
                       hasSerialNumber ? "_0" : "");
}

// ---- What can be posted

void FacebookGameManager::ShareGameStart(const std::string& feedID, const Action& action) {
    const ShareData data = ShareData::Create(feedID);
    // The player's name belongs to the title here, while the description gets the limit and the
    // reward.
    Share(MsgManager::ReplaceName(data.linkTitle, PlayerName()), CommonReplaceLinkDescription(feedID), data,
          action);
}

void FacebookGameManager::ShareLoginBonus2X(const std::string& feedID, std::int64_t chips,
                                            const Action& action) {
    const ShareData data = ShareData::Create(feedID);
    // The title has the name first and the chips second, written out in full with commas.
    Share(MsgManager::ReplaceName(data.linkTitle, PlayerName(), MsgManager::ToCommaSeparatedStr(chips)),
          CommonReplaceLinkDescription(feedID), data, action);
}

void FacebookGameManager::ShareClearAchievement(const std::string& feedID, const std::string& achievement,
                                                const Action& action) {
    const ShareData data = ShareData::Create(feedID);
    Share(MsgManager::ReplaceName(data.linkTitle, PlayerName(), achievement),
          CommonReplaceLinkDescription(feedID), data, action);
}

void FacebookGameManager::ShareVipRankUp(const std::string& feedID, std::int32_t, const Action& action) {
    const ShareData data = ShareData::Create(feedID);
    // The rank comes from the player's current VIP level, not from the argument, so the promotion
    // must already be stored on the player when this is called.
    const std::string rank = VIPDataManager::GetRankParam(Work::player()->vipLevel()).name();
    Share(MsgManager::ReplaceName(data.linkTitle, PlayerName(), rank), CommonReplaceLinkDescription(feedID),
          data, action);
}

void FacebookGameManager::ShareJackpot(const std::string& feedID, const std::string& machineName,
                                       std::int64_t chips, const Action& action) {
    const ShareData data = ShareData::Create(feedID);
    // Three places in this order: player, machine, chips.
    Share(MsgManager::ReplaceName(data.linkTitle, PlayerName(), machineName,
                                  MsgManager::ToCommaSeparatedStr(chips)),
          CommonReplaceLinkDescription(feedID), data, action);
}

void FacebookGameManager::ShareRankingFinish(const std::string& feedID, std::int32_t rank, std::int64_t score,
                                             const Action& action) {
    ShareData data = ShareData::Create(feedID);
    // Replaces the row's picture before Share copies it into the link. The rank is padded to two
    // digits, so rank 3 shows "ranking_03" and rank 12 "ranking_12".
    data.picture = SharedPicture(fmt::format("ranking_{:02}", rank));
    Share(data.linkTitle, Describe(data, PlayerName(), Short(score), Reward(feedID)), data, action);
}

void FacebookGameManager::ShareBigWin(const std::string& feedID, const std::string& slotID,
                                      std::int64_t chips, WIN_LEVEL level, const Action& callback,
                                      bool hasSerialNumber) {
    ShareData data = ShareData::Create(feedID);
    // The picture depends on machine and level, so it replaces the one from the row. The title is
    // posted as it stands; only the description gets name, chips and reward.
    data.picture = SharedPicture(GetBigWinImageName(slotID, level, hasSerialNumber));
    Share(data.linkTitle, Describe(data, PlayerName(), Short(chips), Reward(feedID)), data, callback);
}

void FacebookGameManager::ShareGetCard(const CardDataParam& card, const Action& action) {
    ShareData data = ShareData::Create("FEED_ID_CARD_GET");
    // The card's sprite name doubles as the name of its shared picture, so a picture has to exist
    // on the server under that name.
    data.picture = SharedPicture(card.sprite());
    Share(data.linkTitle, Describe(data, PlayerName(), Reward(data.feedDataID)), data, action);
}

void FacebookGameManager::ShareBonusRoulette(std::int64_t outerChips, std::int64_t innerScale,
                                             double vipBonus, std::int64_t totalChips, const Action& action) {
    const ShareData data = ShareData::Create("FEED_ID_BONUS_ROULETTE");
    Share(data.linkTitle,
          Describe(data, Short(outerChips), Short(innerScale), TwoDecimals(vipBonus / 100), Short(totalChips),
                   Reward(data.feedDataID)),
          data, action);
}

}  // namespace Kd521

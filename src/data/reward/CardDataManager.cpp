/*
 * Answers questions about cards by joining the card table with the player's data: whether a card
 * is owned, shown, or has a reward to collect. The table is kept twice, by id for look-ups and as
 * a list sorted by priority. The lists of visible and owned cards are filtered from that sorted
 * list on each call, so they keep its order and follow the player's progress.
 */
#include "data/reward/CardDataManager.h"

#include "data/AddressableResourceAddress.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/ResourcesAddress.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardObtainDataManager.h"

namespace Kd521 {

namespace {

constexpr std::int32_t MAX_RARITY = 6;

std::vector<CardDataParam> CardsThat(bool (*holds)(const CardDataParam&)) {
    std::vector<CardDataParam> cards;
    std::ranges::copy_if(CardDataManager::GetAllCardList(), std::back_inserter(cards), holds);
    return cards;
}

}  // namespace

// ---- A card

CardObtainParam CardDataParam::obtainParam() const {
    return CardObtainDataManager::GetCardObtainParam(obtainType());
}

bool CardDataParam::IsOwned() const {
    if (IsNull() || !Work::userInfo()) return false;
    const WorkUserInfo& user = *Work::userInfo();
    const CardObtainType::ID type = obtainParam().obtainType();
    const bool isForStage =
        type == CardObtainType::ID::NORMAL_STAGE || type == CardObtainType::ID::EVENT_STAGE;
    // A stage card counts as owned once the player's stage on its map reaches the card's value,
    // even if the card record does not have it yet: with a value of 5, stage 5 is enough. Other
    // cards, and stages not yet reached, depend on the count below.
    if (isForStage && user.GetStage(eventID()) >= obtainValue()) return true;
    return user.cards() && user.cards().Get<std::int64_t>(cardID()) > 0;
}

bool CardDataParam::CanGetReward() const {
    if (!*this || !GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_GET_CARD_REWARD) || !IsOwned())
        return false;
    // IsOwned has returned true by now, which it does only with user info, so the pointer can be
    // used.
    const JsonConverter& rewards = Work::userInfo()->cardRewards();
    // No reward record at all, or a 0 for this card, means that the reward was not taken yet.
    return !rewards || rewards.Get<std::int32_t>(cardID()) == 0;
}

std::string CardDataParam::GetCardAtlasPath() const {
    return CardDataManager::GetCardAtlasPath(cardID());
}

std::string CardDataParam::rarityStr() const {
    std::string stars;
    // Hollow stars fill up to MAX_RARITY: rarity 4 gives ★★★★☆☆. A rarity above 6 is not cut, so 7
    // gives seven full stars.
    for (std::int32_t star = 0; star < std::max(rarity(), MAX_RARITY); ++star)
        stars += star < rarity() ? "★" : "☆";
    return stars;
}

std::string CardDataParam::GetCardDetailMsgOneLabel(SysColor::TYPE nameCol, SysColor::TYPE rarityCol) const {
    const auto title = [](const char* id) { return MsgManager::GetText(id); };
    const std::string lines[] = {
        title("MSG_ID_GAME_CARD_DETAIL_CARD_NAME"),
        MsgManager::AddColor(MsgManager::GetText(cardName(), MsgType::ID::MSG_TYPE_CARD), nameCol),
        title("MSG_ID_GAME_CARD_DETAIL_RARITY"),
        MsgManager::AddColor(rarityStr(), rarityCol),
        title("MSG_ID_GAME_CARD_DETAIL_CHARACTER_TRIBAL"),
        MsgManager::AddColor(characterTribal(), nameCol),
    };
    std::string text;
    // Titles and values alternate, each on its own line, and the last line ends with a break too.
    for (const std::string& line : lines) text += line + "\n";
    return text;
}

// ---- The table

void CardDataManager::ClearAllDic() {
    dicCardParam_.clear();
    cardList_.clear();
}

void CardDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    const auto rows = CastJsonList<CardDataParam>(json);
    ClearAllDic();
    for (const CardDataParam card : rows) {
        // A repeated card id keeps its first row here, but the list takes both.
        dicCardParam_.try_emplace(card.cardID(), card);
        cardList_.push_back(card);
    }
    // Cards of equal priority stay in the order of the table.
    std::ranges::stable_sort(cardList_, {}, &CardDataParam::priority);
}

CardDataParam CardDataManager::GetCardFromSprite(const std::string& spriteName) {
    return FindRow(&CardDataManager::dicCardParam_,
                   [&](const auto& card) { return card.sprite() == spriteName; });
}

const std::vector<CardDataParam>& CardDataManager::GetAllCardList() {
    // The result is a reference, so the empty list must outlive the call.
    static const std::vector<CardDataParam> NONE;
    return instance() ? instance()->cardList_ : NONE;
}
std::vector<CardDataParam> CardDataManager::GetVisibleCardList() {
    return CardsThat(&IsVisible);
}
std::vector<CardDataParam> CardDataManager::GetMyCardList() {
    return CardsThat([](const CardDataParam& card) { return card.IsOwned(); });
}

bool CardDataManager::IsVisible(const CardDataParam& card) {
    // Cards of events stay hidden until they are owned.
    if (card.eventID() != WorkUserInfo::NORMAL_MAP) return card.IsOwned();
    // Cards of the normal map show by stage alone, owned or not: with 100 stages in the lobby, a
    // value of 99 is shown and 100 is not.
    return card.obtainValue() < GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT);
}

std::string CardDataManager::GetCardAtlasPath(const std::string& cardID) {
    if (!instance()) return {};
    const CardDataParam card = GetCard(cardID);
    const char* address =
        card.isAddressable() ? AddressableResourceAddress::CardAtlas : ResourcesAddress::CardAtlasAddress;
    return MsgManager::ReplaceName(address, card.atlas());
}

}  // namespace Kd521

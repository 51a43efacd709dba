// The player's collection of cards. Credit() gives them, and each pays its reward once.
#include "server/Wallet.h"
#include "server/topics/Settings.h"

namespace server {
namespace {

// Looks up cards in the game data and keeps, per account, which ones are held (card) and which
// have paid out (card_reward). A reward request goes from the card's row to its reward pack, is
// checked against both tables through OwnsCard and IsRewarded, and is then recorded and credited.
// OwnsCard is also what the shop asks, so a change to it reaches beyond this topic. DescribeCards
// adds the contents of both tables to the user's record.
Fields FindCard(Call& call, const std::string& id) {
    return call.world.data.Find("card/cardData", "cardID", id);
}

bool IsRewarded(Call& call, const std::string& id) {
    return call.world.database.Has("SELECT 1 FROM card_reward WHERE account = ? AND id = ?", call.account.id,
                                   id);
}

// None for a card that gives nothing.
JsonValue RewardOf(Call& call, const Fields& card) {
    const std::string& pack = card.Text("rewardItemPackID");
    return call.world.data.Find("card/cardRewardPack", "packID", pack).Inner("item").record();
}

JsonValue GetCardInfo(Call& call) {
    const std::string& id = call.param.Text("cardID");
    const Fields card = FindCard(call, id);
    return Record({
        {"cardID", id},
        {"name", TextFor(call, "card", card.Text("cardName"))},
        {"tribal", card.Text("characterTribal")},
        {"element", card.Text("elementName")},
        {"flavour", TextFor(call, "card", card.Text("flavourName"))},
        {"itemPackage", RewardOf(call, card)},
        {"rewarded", IsRewarded(call, id)},
    });
}

JsonValue GetCardReward(Call& call) {
    const Fields card = FindCard(call, call.param.Text("cardID"));
    const JsonValue reward = RewardOf(call, card);
    // A card without a reward is never due and gets no card_reward row, so it can still pay if the
    // data gives it a pack later.
    const bool isDue =
        !reward.IsNone() && OwnsCard(call, card.Text("cardID")) && !IsRewarded(call, card.Text("cardID"));
    if (isDue) {
        // The row is what makes IsRewarded true from now on. The primary key (account, id) admits
        // it once, so a second insert fails before anything is credited.
        call.world.database.Run("INSERT INTO card_reward (account, id) VALUES (?, ?)", call.account.id,
                                card.Text("cardID"));
        const Fields item(reward);
        CreditGift(call, CategoryOf(item), item.Text("id"), item.Int("num"));
    }
    // A reward that is not due is no error: the answer has isSuccess false, no rewards and the
    // unchanged balance.
    return Record({
        {"isSuccess", isDue},
        {"cardID", call.param.Text("cardID")},
        {"rewards", isDue ? reward : JsonValue()},
        {"balance", BalanceRecord(call.account)},
    });
}

void DescribeCards(Call& call, JsonValue& user) {
    // Both are keyed by card id: cards holds the count, cardRewards a 1 for each reward paid.
    const JsonValue cards = Record(), rewards = Record();
    auto owned = call.world.database.Query("SELECT id, count FROM card WHERE account = ? ORDER BY id",
                                           call.account.id);
    while (owned.Next()) cards.entries()->Put(owned.Text(0), owned.Int(1));
    auto paid = call.world.database.Query("SELECT id FROM card_reward WHERE account = ? ORDER BY id",
                                          call.account.id);
    while (paid.Next()) rewards.entries()->Put(paid.Text(0), 1);
    user.entries()->Put("cards", cards);
    user.entries()->Put("cardRewards", rewards);
}

}  // namespace

// The quest's cards belong to whoever has cleared their stage, also before there were cards.
bool OwnsCard(Call& call, const std::string& id) {
    const Fields card = FindCard(call, id);
    // With obtainValue 12, a player with 12 cleared stages has the card without any row in the
    // table; with 11 the table decides.
    if (card.Text("obtainType") == "NORMAL_STAGE" && call.account.stage >= card.Int("obtainValue"))
        return true;
    // A row may hold a count of 0, which is not ownership.
    return call.world.database.Has("SELECT 1 FROM card WHERE account = ? AND id = ? AND count > 0",
                                   call.account.id, id);
}

Topic CardTopic() {
    return {
        {
            {93, "GET_CARD_INFO", GetCardInfo},
            {94, "GET_CARD_REWARD", GetCardReward, Operation::Is::Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS card (account INTEGER REFERENCES account, id TEXT, count INTEGER,
            PRIMARY KEY (account, id)) WITHOUT ROWID)",
         R"(CREATE TABLE IF NOT EXISTS card_reward (account INTEGER REFERENCES account, id TEXT,
            PRIMARY KEY (account, id)) WITHOUT ROWID)"},
        {.user = DescribeCards},
    };
}

}  // namespace server

// Items, shops and VIP ranks, as their tables describe them.
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "data/reward/PrizeExchanger.h"
#include "data/store/ItemDataManager.h"
#include "data/store/ItemRecords.h"
#include "data/store/ShopDataManager.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkItem.h"
#include "data/store/WorkVipPoint.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;

using Items = DataTest;

// Tests how items, prizes, shops and VIP ranks follow from their tables. A test writes JSON into
// tables under a table's path and calls Load for the managers it needs, in this order, since a
// manager reads what is there when it loads. After that it asks the managers' static functions or
// the objects that Work holds. The exchange test also scripts the server's answers and waits for
// the callback.
TEST_F(Items, AreHeldUpToTheirLimit) {
    tables["Item/ItemData"] = R"([{"itemID": "TEN", "itemCate": "EVENT_COLLECT_ITEM", "itemMax": 10},
        {"itemID": "MANY", "itemMax": "-1"}, {"itemID": "CARD_IDcat", "itemCate": "CARD"}])";
    Load<ItemDataManager>();
    WorkItem& items = *Work::item();
    items.Set(UserItemParam::Create("TEN", 8));
    // With 8 of at most 10 held there is room for 2 of the 5. Asking changes nothing: the rows
    // below still start from 8.
    EXPECT_EQ(items.Get("TEN").PreAdd(5), 2);
    const struct {
        const char* item;
        std::int64_t added, count;
    } rows[] = {{"TEN", 5, 8},           {"TEN", 2, 10}, {"TEN", 1, 10}, {"MANY", 1'000'000, 1'000'000},
                {"MANY", -3, 1'000'000}, {"?", 1, 0}};
    // The rows build on one another. An addition that doesn't fit is refused as a whole: 8 + 5
    // stays 8, and then 8 + 2 reaches 10. A limit of -1 lets a million in, a negative amount takes
    // nothing away, and an unknown item stays at 0.
    for (const auto& row : rows) {
        items.Get(row.item).Add(row.added);
        EXPECT_EQ(items.Get(row.item).count(), row.count) << row.item << " + " << row.added;
    }
    // Using more than the 10 held, or nothing, is refused and must leave the count alone, or
    // Use(10) would fail next.
    EXPECT_FALSE(items.Get("TEN").Use(11) || items.Get("TEN").Use(0));
    EXPECT_TRUE(items.Get("TEN").Use(10));
    EXPECT_EQ(ItemDataManager::GetItemParam("CARD_IDcat").itemIconName(), "cat");
    // 1000 and a bonus of 250 are shown as one sum, with a comma for chips and without one for
    // gems.
    EXPECT_EQ(ItemData(ItemCategory::ID::CHIP, "", 1000, 250).numToStr(), "1,250");
    EXPECT_EQ(ItemData(ItemCategory::ID::GEM, "", 1000, 250).numToStr(), "1250");
}

TEST_F(Items, AreExchangedForAPrizeOnce) {
    tables["Item/ItemData"] = R"([{"itemID": "PIE", "itemMax": -1}, {"itemID": "HAT", "itemMax": 1}])";
    tables["Item/ExchangePrizeData"] =
        R"([{"prizeID": "P", "eventID": "E", "requiredNum": 3, "itemID": "HAT", "num": 1}])";
    Load<ItemDataManager>();
    Load<ExchangePrizeDataManager>();
    // The price is 3 of the item that the event E collects, and this answer is what names PIE as
    // that item.
    Work::stageEvent()->SetCurrentStageEvent(
        CurrentStageEventResponceParam(R"({"eventList": [{"eventID": "E", "itemID": "PIE"}]})"));
    PrizeExchanger exchanger("P", UserExchangePrizeParam::Create("P"));
    Work::item()->Get("PIE").Add(2);
    EXPECT_FALSE(exchanger.CanExchange());
    Work::item()->Get("PIE").Add(1);
    ASSERT_TRUE(exchanger.CanExchange());

    std::vector<bool> answers;
    const auto exchange = [&](const char* answer) {
        script = [answer](const Call&) { return answer; };
        exchanger.Exchange(
            [&](const UserExchangePrizeParam& prize) { answers.push_back(static_cast<bool>(prize)); });
        // The size is taken after Exchange has returned, so this counts on the answer arriving in
        // a later frame and not within the call.
        Until([&, before = answers.size()] { return answers.size() > before; });
    };
    // A result without a prize reaches the callback as a false value and must leave the exchange
    // possible, or the second try could not succeed.
    exchange(R"({"result": {}})");
    exchange(R"({"result": {"prizeID": "P", "exchangeCount": 1}})");
    EXPECT_FALSE(exchanger.CanExchange());
    EXPECT_THAT(answers, ElementsAre(false, true));
}

TEST_F(Items, AreSoldInShops) {
    tables["shop/shopData"] = R"([{"name": "S", "listID": "L", "shopType": "GEMS"}])";
    // A row without a listID continues the list above it. The second B must not replace the first,
    // whose index 2 is expected below, and "?" drops out because no such product exists.
    tables["shop/productListData"] = R"([{"listID": "L", "productID": "B", "index": 2, "popType": "POPULAR"},
        {"productID": "A", "index": "1", "isShining": "true"}, {"productID": "B", "index": 9}, {"productID": "?"},
        {"listID": "M", "productID": "A"}])";
    tables["shop/decorationListData"] =
        R"([{"name": "D", "path": "not this"}, {"path": "tag", "locName": "top"}])";
    // The nameless row belongs to A, which so has E3 as its main content and E1 as one addition.
    tables["product/productData"] =
        R"([{"name": "A", "usd": "4.99", "entityID": "E3", "androidID": "a"}, {"entityID": "E1"},
        {"name": "B", "entityID": "E1"}])";
    tables["product/itemProductData"] =
        R"([{"name": "E3", "itemCategory": "GEM", "itemNum": 3, "bonusBase": 50},
        {"name": "E1", "itemNum": 1}])";
    Load<ShopDataManager>();

    const ShopParamData shop = ShopDataManager::GetShopList("GEMS").at(0);
    std::string names;
    for (const auto& product : shop.products()) names += product.id();
    EXPECT_EQ(names, "BA");
    EXPECT_EQ(shop.GetPopType("B"), ShopPopType::ID::POPULAR);
    EXPECT_EQ(shop.productList().GetSetting("B").index(), 2);
    EXPECT_TRUE(shop.productList().GetSetting("A").isShining());

    const ProductParamData product = ShopDataManager::GetProductParam("A");
    EXPECT_EQ(product.priceUSD(), 4.99F);
    EXPECT_EQ(product.additionEntityDatas().size(), 1);
    // The bonus is 50 per cent of 3, which is 1.5 and is cut to 1, so 3 + 1 = 4.
    EXPECT_EQ(product.entityData().GetProductItem().num(), 4);
    EXPECT_EQ(product.entityData().CalcBonusNum(), 1);
    EXPECT_THAT(ShopDataManager::GetAllProductIds(), ElementsAre("a"));
    EXPECT_EQ(ShopDataManager::GetDecorationParam("D").decoDataList().size(), 1);
}

TEST_F(Items, BringMoreWithAHigherVipRank) {
    // The ranks stand out of order on purpose, as the lookups below need them sorted by exp.
    tables["player/vipRankTable"] = R"([{"rankName": "GOLD", "exp": 500, "giftBonus": 20},
        {"rankName": "BRONZE", "exp": 100, "giftBonus": 10}, {"rankName": "SILVER", "exp": 200, "giftBonus": 12.9}])";
    Load<VIPDataManager>();
    const struct {
        // Points below the lowest rank still give BRONZE, 199 is one short of SILVER, and the last
        // value doesn't fit into 32 bits.
        std::int64_t points;
        const char* rank;
    } rows[] = {{-5, "BRONZE"}, {199, "BRONZE"}, {200, "SILVER"}, {1LL << 40, "GOLD"}};
    for (const auto& row : rows)
        EXPECT_EQ(VIPDataManager::GetRankParam(row.points).rankID(), row.rank) << row.points;
    EXPECT_EQ(VIPDataManager::RankToRankID(-1) + VIPDataManager::RankToRankID(99), "BRONZEGOLD");

    WorkExpVip& vip = *Work::expVip();
    ASSERT_TRUE(vip.InitByData());
    Work::vipPoint()->SetVipPoint(0, 200);
    vip.SetExp(200);
    using enum ItemCategory::ID;
    // SILVER's 12.9 counts as 12 per cent: 1000 * 12 / 100 = 120. Gems get no bonus.
    EXPECT_EQ(vip.CalcGiftBonus(CHIP, 1000), 120);
    EXPECT_EQ(vip.CalcGiftBonus(CHIP, -1000), -120);
    EXPECT_EQ(vip.CalcGiftBonus(GEM, 1000), 0);
    EXPECT_EQ(vip.CalcNextRankGiftBonus(CHIP, 1000), 200);
    // GOLD is the top rank, so its next rank is GOLD itself and the bonus stays at 20 per cent.
    vip.SetExp(500);
    EXPECT_EQ(vip.CalcNextRankGiftBonus(CHIP, 1000), 200);
}

}  // namespace
}  // namespace Kd521

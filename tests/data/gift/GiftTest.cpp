// Gifts that wait for the lobby to tell of them.
#include "data/gift/WorkSpecialGift.h"
#include "data/lobby/WorkSceneLobby.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using Gifts = DataTest;

// At a machine the player can follow several before the lobby tells of them, and one on the way there, while
// the lobby itself asks for gifts.
TEST_F(Gifts, OfALinkAreToldOfWhateverElseComes) {
    std::string gift = R"({"senderType": 3, "cate": 1, "itemID": "ITEM_FCHIP", "num": 5})";
    script = [&](const Call&) { return R"({"result": {"gift": [)" + gift + "]}}"; };
    int answers = 0;
    Work::specialGift()->ForceUpdateSpecialGifts([&] { ++answers; });
    ASSERT_TRUE(Until([&] { return answers == 1; }));
    gift = R"({"senderType": 3, "cate": 1, "itemID": "", "text": "TOO_OLD"})";
    Work::specialGift()->ForceUpdateSpecialGifts([&] { ++answers; });
    ASSERT_TRUE(Until([&] { return answers == 2; }));
    Work::specialGift()->SetUpdateSpecialGifts(SpecialGifts(R"({"gift": []})"));
    EXPECT_EQ(Work::lobby()->shareGifts().size(), 2U);
    EXPECT_FALSE(Work::lobby()->isOnlyErrorShareGift());
}

}  // namespace
}  // namespace Kd521

// Gifts that wait for the lobby to tell of them, and those for friends.
#include "data/gift/WorkGift.h"
#include "data/gift/WorkSpecialGift.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/social/WorkFriendList.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using Gifts = DataTest;

// At a machine the player can follow several before the lobby tells of them, and one on the way there, while
// the lobby itself asks for gifts.
TEST_F(Gifts, OfALinkAreToldOfWhateverElseComes) {
    // The script holds this string by reference and reads it at each call, so a new value here
    // changes what the server answers next.
    std::string gift = R"({"senderType": 3, "cate": 1, "itemID": "ITEM_FCHIP", "num": 5})";
    script = [&](const Call&) { return R"({"result": {"gift": [)" + gift + "]}}"; };
    int answers = 0;
    Work::specialGift()->ForceUpdateSpecialGifts([&] { ++answers; });
    // The first answer has to be in before the gift is exchanged, else both requests could get the
    // second one.
    ASSERT_TRUE(Until([&] { return answers == 1; }));
    gift = R"({"senderType": 3, "cate": 1, "itemID": "", "text": "TOO_OLD"})";
    Work::specialGift()->ForceUpdateSpecialGifts([&] { ++answers; });
    ASSERT_TRUE(Until([&] { return answers == 2; }));
    // This third update brings an empty list, as the lobby's own request may. It must not wipe out
    // the two gifts that still wait to be told of.
    Work::specialGift()->SetUpdateSpecialGifts(SpecialGifts(R"({"gift": []})"));
    EXPECT_EQ(Work::lobby()->shareGifts().size(), 2U);
    // The second gift has no item but a text instead, and so counts as an error. One real gift
    // beside it is enough to make this false.
    EXPECT_FALSE(Work::lobby()->isOnlyErrorShareGift());
}

TEST_F(Gifts, ForSomeFriendsAreSentUntilTheyArrive) {
    Work::friends()->AddFriendFromRelationAPI(UserDataParam(R"({"id": "1", "fbID": "ann"})"));
    // Sends one gift and runs the game until the result is in. The optional keeps "no answer yet"
    // apart from "answered with a failure".
    const auto send = [&] {
        std::optional<bool> isSent;
        Work::gift()->SendGiftForFriend({"ann"}, [&](const auto& result) { isSent = result.isSuccess; });
        EXPECT_TRUE(Until([&] { return isSent.has_value(); }));
        return isSent;
    };
    // A refusal must leave no record, or the next attempt would be held back as a repeat.
    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    EXPECT_FALSE(*send());
    script = [](const Call&) { return R"({"result": {"id": "me"}})"; };
    EXPECT_TRUE(*send());
    // The third attempt fails without asking the server, so the count of calls stays at 2. The
    // friend is addressed by the Facebook ID "ann", but the record keeps the game's own ID "1".
    EXPECT_FALSE(*send()) << "one is enough";
    EXPECT_EQ(calls.size(), 2U);
    EXPECT_THAT(Work::gift()->sendRecordIDs(), testing::ElementsAre("1"));
}

TEST_F(Gifts, AreAnnouncedToFiftyFriendsAtOnce) {
    // Both steps take some frames, and the login has to wait until the start is complete.
    FacebookManager::Init({});
    ASSERT_TRUE(Until(&FacebookManager::isInitialized));
    FacebookManager::Login({});
    ASSERT_TRUE(Until(&FacebookManager::isLoggedIn));
    std::vector<std::string> friends;
    // Ten more than one request takes: of the 60 friends, 50 are told and the rest are left out.
    for (int i = 0; i < 60; ++i) friends.push_back(std::to_string(i));
    std::set<std::string> told;
    WorkGift::AppRequestForSendGift(friends, "", [&](const FacebookAppRequestResponse& answer) {
        for (const std::string& id : answer.to()) told.insert(id);
    });
    EXPECT_TRUE(Until([&] { return !told.empty(); }));
    EXPECT_EQ(told.size(), 50U);
}

}  // namespace
}  // namespace Kd521

// Friends as the player's device knows them, their faces, and what is posted for them.
#include "core/TextOrder.h"
#include "data/GameDataManager.h"
#include "data/player/WorkPlayer.h"
#include "data/reward/CardDataManager.h"
#include "data/social/FeedDataManager.h"
#include "data/social/UserProfileParam.h"
#include "data/social/WorkFacebookAPIFriendList.h"
#include "data/social/WorkFriendList.h"
#include "data/social/WorkIngameFriendRequests.h"
#include "event/UIUserContent.h"
#include "social/FacebookFeedManager.h"
#include "social/UIFacebookIcon.h"
#include "social/UIFriendInviteWindow.h"
#include "social/UIUserProfileWindow.h"
#include "tests/ui/dialog/DialogTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using testing::ElementsAre;

// ---- The list

class Friends : public DialogTest {
protected:
    // The doubled braces are fmt's escapes for literal ones. Name and ids go in unescaped, so a
    // quote or backslash in them would break the JSON. A missing fbID is written as an empty
    // string, not left out.
    static std::string User(const std::string& id, const std::string& name, std::int64_t level,
                            const std::string& fbID = "") {
        return fmt::format(R"({{"id": "{}", "fbID": "{}", "core": {{"name": "{}", "level": {}}}}})", id, fbID,
                           name, level);
    }
    static std::vector<std::string> Sorted(FriendSortType::ID type) {
        std::vector<std::string> names;
        for (const auto& one : Work::friends()->GetSortedFriendList(type)) names.push_back(one->name());
        return names;
    }
    // Waits for the task before reading its result. A task that never ends fails the expectation
    // here, not in the calling test.
    bool Update(const Task<bool>& task) {
        EXPECT_TRUE(Until([&] { return task.done(); }));
        return task.result();
    }
};

TEST_F(Friends, AreAskedForOnceAnHour) {
    using enum FriendSortType::ID;
    // User 3 stands in both lists under two spellings. The expectations below see three friends
    // and the name "Eric", so the two entries become one and the one from fbFriends gives the
    // name.
    script = [](const Call&) {
        return R"({"result": {"friends": {"users": [)" + User("1", "Zoë Smith", 3) + "," +
               User("2", "Adam Brown", 3) + "," + User("3", "Éric", 9, "f3") +
               R"(]}, "fbFriends": {"users": [)" + User("3", "Eric", 9, "f3") + "]}}}";
    };
    EXPECT_TRUE(Update(Work::friends()->UpdateFriendListAsync(false, nullptr)));
    // Within the hour this sends nothing, yet it still gives true: the result does not tell
    // whether the server was asked.
    EXPECT_TRUE(Update(Work::friends()->UpdateFriendListAsync(false, nullptr)));
    EXPECT_THAT(Codes(), ElementsAre(GET_FRIENDS));
    // Exactly one hour is already enough for the next request.
    clock().SetUtcTicks(clock().utcTicks() + TimeUtil::NSEC_HOUR);
    EXPECT_TRUE(Update(Work::friends()->UpdateFriendListAsync(false, nullptr)));
    EXPECT_THAT(Codes(), ElementsAre(GET_FRIENDS, GET_FRIENDS));
    // With false as the first argument the key is absent, not an empty list.
    EXPECT_FALSE(calls[0].param.ContainsKey("fbIDs"));
    // Names run from Z to A, and only the first word of "Zoë Smith" and "Adam Brown" comes out of
    // name(). By level, Eric with 9 leads; the two with 3 keep the order of the answer.
    EXPECT_THAT(Sorted(NAME), ElementsAre("Zoë", "Eric", "Adam"));
    EXPECT_THAT(Sorted(PLAYER_LEVEL), ElementsAre("Eric", "Zoë", "Adam")) << "equal ones stay as they are";
    EXPECT_TRUE(Work::friends()->GetFriend("3")->isFacebookFriend());
    // Three friends less Eric, who counts as a Facebook friend.
    EXPECT_EQ(std::ranges::distance(Work::friends()->GetIngameFriends()), 2);

    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    // True even though the server answers with an error, so callers cannot take it for a renewed
    // list. The forced call with true gives false because it needs a login.
    EXPECT_TRUE(Update(Work::friends()->ForceUpdateFriendListNoCallerAsync(false)));
    EXPECT_EQ(Work::friends()->Count(), 3) << "a failure changes nothing";
    EXPECT_FALSE(Update(Work::friends()->ForceUpdateFriendListNoCallerAsync(true)))
        << "nobody is logged in there";

    JsonList<FriendRequestUserParam> requests;
    // Each round hands over a list with a single request, and the count still reaches 2:
    // SetFriendRequests adds to what is there instead of replacing it.
    for (const char* const id : {"7", "8"}) {
        FriendRequestUserParam request;
        request.set_searchID(id);
        requests = {request};
        Work::FriendRequests()->SetFriendRequests(requests);
    }
    EXPECT_EQ(Work::FriendRequests()->Count(), 2);
    // The new friend has the id 7, so the request of 7 goes and that of 8 stays.
    Work::friends()->AddFriendFromRelationAPI(UserDataParam(User("7", "Ruth", 1)));
    EXPECT_EQ(Work::FriendRequests()->Count(), 1) << "a friend has nothing left to ask";
}

// ---- Faces

// Answers when the test says so.
struct SlowFaces : LocalSocialNetwork {
    using LocalSocialNetwork::LocalSocialNetwork;
    // Only notes the request. The callback is kept until Answer, which lets a test change an icon
    // while its picture is still on the way.
    void GetPicture(const std::string& address, std::function<void(std::optional<Bitmap>)> done) override {
        asked.emplace_back(address, std::move(done));
    }
    // Answers the oldest request, so at least one must be waiting. The callback is copied out and
    // its entry erased before the call, because the callback may ask for another picture and so
    // change the vector.
    void Answer(const std::optional<Bitmap>& face) {
        const auto done = asked.front().second;
        asked.erase(asked.begin());
        ++count;
        done(face);
    }
    std::vector<std::pair<std::string, std::function<void(std::optional<Bitmap>)>>> asked;
    int count = 0;
};

TEST_F(Friends, FacesNeverStandUnderAnotherName) {
    auto& devices = Game::current().devices();
    auto owned = std::make_unique<SlowFaces>(desk, storage, clock(), LocalSocialNetwork::Settings());
    // The reference is taken before the move, since owned is null afterwards while the object
    // lives on in devices.
    SlowFaces& faces = *owned;
    devices.social = std::move(owned);
    FacebookManager::Use(faces);
    Add<FacebookIconManager>();
    const auto icon = Add<UIFacebookIcon>(), twin = Add<UIFacebookIcon>();
    // The width tells whose picture is shown: 11 is the face of "a", 22 that of "b", and 0 means
    // no image at all.
    const auto widthOf = [](const Ref<UIFacebookIcon>& one) {
        const auto& image = one->Texture()->image();
        return image ? image->width() : 0;
    };

    icon->Init("a", 50, 50);
    twin->Init("a", 50, 50);
    Frames(3);
    ASSERT_EQ(faces.asked.size(), 1U) << "one request for both";
    // Changes its mind while "a" is unanswered. That request stays in the queue, because twin
    // still waits for it, and "b" is queued behind it.
    icon->ChangeIcon("b");
    Frames(2);
    ASSERT_EQ(faces.asked.size(), 2U);
    // Goes to the front request, "a". It must reach twin and pass by icon, which now stands for
    // "b".
    faces.Answer(Bitmap(11, 11));
    Frames(2);
    EXPECT_EQ(widthOf(twin), 11);
    EXPECT_NE(widthOf(icon), 11) << "that was somebody else";
    faces.Answer(Bitmap(22, 22));
    EXPECT_EQ(widthOf(icon), 22);
    // No frame passes and nobody answers before the width is read, so the picture of "a" has to
    // come from what was kept.
    icon->Init("a", 50, 50);
    EXPECT_EQ(widthOf(icon), 11) << "kept from before";

    icon->ChangeIcon("c");
    // No frame lies between, so ChangeIcon must already have asked. No value at all means an
    // error: the icon counts as finished, drops the old face and does not ask again.
    faces.Answer(std::nullopt);
    Frames(3);
    EXPECT_TRUE(icon->isCreatedPic());
    EXPECT_NE(widthOf(icon), 11);
    EXPECT_TRUE(faces.asked.empty()) << "an error is not tried again";
    icon->ChangeIcon("d");
    // Ten frames leave room for more attempts than are allowed. Answers so far were for "a", "b"
    // and "c"; "d" adds its first request and two repeats, which makes 6.
    for (int i = 0; i < 10; ++i) {
        if (!faces.asked.empty()) faces.Answer(Bitmap());
        Frame();
    }
    EXPECT_EQ(faces.count, 3 + 3) << "an empty one is, twice";
    // An id with a path and a query in it must never become an address that is asked for.
    icon->ChangeIcon("me/feed?x=1");
    Frames(2);
    EXPECT_TRUE(faces.asked.empty());
    // The manager is static and was pointed at this test's faces, so the fixture's network has to
    // be put back for whatever runs next.
    FacebookManager::Use(network);
}

TEST_F(Friends, TheOwnRowFollowsWhatThePlayerChanges) {
    tables["card/cardData"] = Shipped("card/cardData");
    Load<CardDataManager>();
    auto& me = *Work::userInfo();
    me.SetUserInfo(UserDataParam(R"({"id": "111", "core": {"name": "Ann Lee"}})"));
    const ObjectRef object =
        Game::current().templates().Create("Scene/Casino000/Prefab/Message/Rankings/Row.prefab", root_.get());
    // The row is set up once, with the id of the player. All later changes go to Work::userInfo()
    // alone, and the row must pick them up by itself.
    object->GetComponent<UIUserContent>()->InitUserContentAsync("Ann Lee", 5, 1, "", "111", "", false);
    // The third row keeps the name and takes the card away, which shows that the picture is
    // switched off again and not just on.
    const struct {
        const char *name, *card;
    } rows[] = {{"Ann Lee", ""}, {"Ruby", "CARD_ID_cat"}, {"Ruby", ""}, {"Opal Stone", "CARD_ID_fox"}};
    for (const auto& row : rows) {
        me.set_UserName(row.name);
        me.set_favoriteCardID(row.card);
        Frames(3);
        EXPECT_EQ(TextOf("UserNameLabel"), row.name);
        for (const char* const part : {"character", "fade"})
            EXPECT_EQ(object->FindBelow(part)->active(), *row.card != '\0') << part << " " << row.card;
    }
    // The last name was "Opal Stone"; only its first word is used here.
    EXPECT_EQ(Work::player()->name(), "Opal") << "who signs posts";
}

// ---- Profiles

TEST_F(Friends, AFailedLikeIsTakenBack) {
    Preload({"Profile/OthersProfileWindow"});
    tables["game/gameParam"] =
        R"([{"type": "ENABLE_LIKE_PROFILE", "value": 1}, {"type": "ENABLE_INGAME_FRIEND", "value": 1}])";
    Load<GameDataManager>();
    UserProfileParam profile(R"({"searchID": "5", "name": "[ff0000]Eve", "likeCount": 3, "editableProps": {},
                                 "rankings": {"DAILY": [4, 2], "EVENT": [3, 0, 7]}, "stageNum": "12"})");
    EXPECT_EQ(profile.daily3rdCount(), 2);
    // Starts as null, so that its truth value tells below whether the window has handed back the
    // edited profile.
    UserProfileParam closed(nullptr);
    ASSERT_TRUE(UIUserProfileWindow::CreateOthersProfileUI(
        profile, false, false, [&](UserProfileParam edited) { closed = edited; }));
    Frames(15);
    // The id is "5", a single character, but nine stars are shown, so the mask does not give away
    // its length.
    EXPECT_EQ(TextOf("UserIDLabel"), "*********");
    EXPECT_FALSE(world().Find("2nd"));
    EXPECT_EQ(world().Find("3rd")->GetComponentsInChildren<Sprite>(true).size(), 5U);

    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    Tap("like");
    // The label reads "3" before the tap as well, so the wait also needs the call to have gone
    // out. Otherwise it would end before anything had happened.
    EXPECT_TRUE(Until([&] { return !calls.empty() && TextOf("LikeCountLabel") == "3"; }));
    script = [](const Call&) { return R"({"result": {"isSuccess": true}})"; };
    Frames(15);
    Tap("like");
    // The failed like was the first call and this is the second. From 3 the count goes to 4, not
    // 5, as the failed one left nothing behind.
    EXPECT_TRUE(Until([&] { return calls.size() == 2; }));
    Frames(10);
    EXPECT_EQ(TextOf("LikeCountLabel"), "4");
    Press("CloseButton");
    EXPECT_TRUE(Until([&] { return static_cast<bool>(closed); }));
    EXPECT_TRUE(closed.isLiked());
    EXPECT_FALSE(profile.isLiked()) << "the window had a copy";
}

// ---- Posts

TEST_F(Friends, APostSaysWhoItIsFromAndEndsInAnyCase) {
    tables["feed/feedData"] = Shipped("feed/feedData");
    LoadMessages();
    Load<FeedDataManager>();
    Work::userInfo()->SetUserInfo(UserDataParam(R"({"id": "111"})"));
    EXPECT_EQ(FacebookGameManager::GetBigWinImageName("", WIN_LEVEL::LV3, true), "_shareImage_EpicWin_0");
    // The address already has a "?", so the parameters are joined with "&". Their values are
    // percent-encoded: a space becomes %20, "!" %21, "%" %25 and "&" %26, so that no value can end
    // its parameter early.
    const std::string link = FacebookGameManager::AddURLParam("x?a=1", "p", "What a win!", "50% & more");
    EXPECT_EQ(link, "x?a=1&image=p&title=What%20a%20win%21&description=50%25%20%26%20more");

    // The dialog of before finds its table.
    const auto older = Add<FacebookFeedManager>();
    ASSERT_TRUE(older->GetFeedParam(FeedID::ID::FEED_ID_RANKING));
    EXPECT_EQ(older->GetFeedParam(FeedID::ID::FEED_ID_RANKING)->linkName(), "On the podium!");

    int ends = 0;
    // The end is awaited against a copy of the count taken before the wait. The extra frames give
    // a second, wrong end time to show, which is why the expected totals are exactly 1, 2 and 3.
    const auto share = [&] {
        FacebookGameManager::ShareRankingFinish("FEED_ID_RANKING", 3, 12'345, [&] { ++ends; });
        Until([&, before = ends] { return ends > before; });
        Frames(5);
        return ends;
    };
    EXPECT_EQ(share(), 1) << "nobody is logged in";
    FacebookManager::Init([](bool) {});
    Frames(1);
    desk.Poll();
    FacebookManager::Login([](bool) {});
    ASSERT_TRUE(Until([] { return FacebookManager::isLoggedIn(); }));
    // Holds for one dialog: the next share is cancelled and sends nothing to the server, the one
    // after it goes through and is reported as FB_SHARE.
    desk.Script("social", "Cancelled");
    EXPECT_EQ(share(), 2);
    EXPECT_TRUE(calls.empty());
    EXPECT_EQ(share(), 3);
    EXPECT_THAT(Codes(), ElementsAre(FB_SHARE));
    EXPECT_EQ(calls[0].param.Get<std::string>("feedID"), "FEED_ID_RANKING");
    // The key starts with the player's id 111 and an underscore. What follows is left open here.
    EXPECT_THAT(calls[0].param.Get<std::string>("contirubuteID"), testing::StartsWith("111_"));
}

}  // namespace
}  // namespace Kd521

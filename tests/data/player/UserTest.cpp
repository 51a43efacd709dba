// What the server's records do to the player's state.
#include "app/sound/SoundManager.h"
#include "core/Culture.h"
#include "data/GameDataManager.h"
#include "data/GlobalValueManager.h"
#include "data/config/WorkConfig.h"
#include "data/event/EventDataManager.h"
#include "data/info/InfoDataManager.h"
#include "data/player/FlagDataManager.h"
#include "data/player/RankDataManager.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkExpPlayer.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkPlayer.h"
#include "data/player/WorkSystem.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkPlayerLevel.h"
#include "data/store/WorkStackItemList.h"
#include "data/store/WorkVipPoint.h"
#include "engine/sound/Sound.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using enum UserFlagID::ID;
using testing::ElementsAre;
using testing::IsEmpty;

// Feeds user records, flags and settings into the player's state and checks what each of them may
// change. Tests that need levels or flag bits call LoadTables first, because experience, VIP rank
// and flags are worked out from those tables. Set then passes a record on as if the server had
// sent it, and the objects under Work show the outcome. Reported turns the recorded calls into
// lists of flag bits, one list for each call, so it fits tests in which flags are all that is
// sent.
class User : public DataTest {
protected:
    void LoadTables() {
        // The cap of 3 lies below the four ranks of the table, so level 4 cannot be reached,
        // whatever RANK_MAX allows.
        tables["game/gameParam"] = R"([{"type": "LEVEL_CAP", "value": 3}, {"type": "RANK_MAX", "value": 9}])";
        tables["player/rankTable"] =
            R"([{"rank": 1, "exp": 0}, {"rank": 2, "exp": 100}, {"rank": 3, "exp": 300}, {"rank": 4, "exp": 900}])";
        // The rows are out of order on purpose of the check: ranks follow exp, so BRONZE is level
        // 0 and GOLD, from 500 points, is level 1.
        tables["player/vipRankTable"] =
            R"([{"rankName": "GOLD", "exp": 500}, {"rankName": "BRONZE", "exp": 0}])";
        tables["flag/userFlagParam"] =
            R"([{"name": "USER_FLAG_TUT_SLOT", "bit": 10}, {"name": "USER_FLAG_TUT_WELCOME", "bit": 11},
                                           {"name": "USER_FLAG_CYCLE_CHANGE_IN_DATE", "bit": 12}])";
        tables["flag/localFlagParam"] = R"([{"name": "CHANGED_DATE", "bit": 1}])";
        Load<GameDataManager>();
        Load<RankDataManager>();
        Load<VIPDataManager>();
        // Empty tables are enough for the managers that have to be loaded but whose rows no test
        // here looks at.
        tables["info/infoParam"] = tables["updateInfo/updateInfoParam"] = "[]";
        Load<InfoDataManager>();
        Load<UpdateInfoDataManager>();
        tables["event/eventParam"] = tables["event/spOfferEventParam"] = tables["event/tbBoostEventParam"] =
            "[]";
        Load<EventDataManager>();
        tables["Item/ExchangePrizeData"] = "[]";
        Load<ExchangePrizeDataManager>();
        Load<FlagDataManager>();
        // Runs after the loading, since both caches take their limits from the rank tables.
        for (const auto& cache : std::initializer_list<Ref<WorkBase>>{Work::expPlayer(), Work::expVip()}) {
            EXPECT_TRUE(cache->InitByData());
        }
    }
    static void Set(const char* user) { GlobalValueManager::SetUserData(UserDataParam(user)); }
    // The bits that the server was told of, call by call.
    std::vector<std::vector<std::int32_t>> Reported() const {
        std::vector<std::vector<std::int32_t>> reported;
        for (const Call& call : calls)
            reported.push_back(call.param.Get<JsonList<std::int32_t>>("indexes").ToVector());
        return reported;
    }
};

TEST_F(User, ReadinessWaitsForTheTables) {
    const auto owner = Add<GlobalValueManager>();
    int called = 0;
    // The routine needs an owner that gets frames. It has to wait there while tables are missing,
    // and call back once and not in each later frame.
    owner->StartRoutine(Work::InitByData([&] { ++called; }));
    Frames(5);
    EXPECT_EQ(called, 0);
    LoadTables();
    Frames(2);
    EXPECT_EQ(called, 1);
    Frames(5);
    EXPECT_EQ(called, 1);
}

TEST_F(User, ARestartBeginsWithNothingButTheAccount) {
    // A second Create hands out the instance that exists and does not replace it.
    EXPECT_EQ(Work::Create(), Work::instance());
    Work::chip()->SetChip(5, 5);
    Work::account()->set_lastPlayed("SLOT");
    // A copy, so that the account outlives the Destroy below and can be put into the new state.
    const Ref<UserAccountWork> kept = NewObject<UserAccountWork>(*Work::account());
    Work::Destroy();
    EXPECT_FALSE(Work::chip());
    // Destroying twice must be possible without a Create in between.
    Work::Destroy();
    Work::Create();
    Work::set_account(kept);
    EXPECT_EQ(Work::chip()->Total(), 0);
    EXPECT_EQ(Work::account()->lastPlayed(), "SLOT");
}

TEST_F(User, MissingFieldsChangeNothingExceptMoney) {
    LoadTables();
    // Free and purchased amounts add up: 10 + 20 chips, 3 + 4 gems, 500 + 1 VIP points. 501 points
    // are past GOLD's 500, which is VIP level 1, and 150 exp lie between 100 and 300, which is
    // level 2.
    Set(R"({"id": "77", "stage": 5, "loginCount": 3, "favoriteCardID": "C1", "stack": {"A": 2},
            "eventStage": [{"eventId": "E", "stage": 9}], "openedUpdateInfoIDs": [4],
            "core": {"name": "Ann Lee", "free": 10, "purchased": 20, "freeGem": 3, "purchasedGem": 4, "freeVip": 500, "vip": 1, "exp": 150}})");
    const auto& info = Work::userInfo();
    EXPECT_EQ(Work::chip()->Total(), 30);
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 7);
    EXPECT_EQ(Work::expVip()->level(), 1);
    EXPECT_EQ(Work::expPlayer()->level(), 2);
    EXPECT_EQ(Work::player()->name(), "Ann");
    EXPECT_EQ(Work::player()->favoriteCardID(), "C1");
    EXPECT_EQ(info->UserName(), "Ann Lee");
    EXPECT_TRUE(Work::player()->isMe());

    // The main stage does not fall from 5 to 4, but the stage of an event does go from 9 to 1. An
    // empty list of opened infos changes nothing, while an empty favourite card is a value and
    // clears the old one.
    Set(R"({"stage": 4, "eventStage": [{"eventId": "E", "stage": 1}], "openedUpdateInfoIDs": [], "favoriteCardID": "",
            "friendCount": 8, "core": {"free": 0, "freeVip": 0}})");
    EXPECT_EQ(info->searchID(), "77");
    EXPECT_EQ(info->stage(), 5);
    EXPECT_EQ(info->curOpenStage(), 6);
    EXPECT_EQ(info->GetStage("E"), 1);
    EXPECT_EQ(info->GetAllEventStageDic().size(), 1u);
    EXPECT_THAT(info->openedUpdateInfoIDs(), ElementsAre(4));
    EXPECT_EQ(info->favoriteCardID(), "");
    EXPECT_EQ(Work::player()->favoriteCardID(), "");
    EXPECT_EQ(Work::player()->name(), "Ann");
    EXPECT_EQ(Work::stackItems()->stackItems().size(), 0) << "no table knows A";
    // The record names free chips but no purchased ones, and the missing part counts as 0, as do
    // the missing gems. The VIP points stay at 501 although freeVip is 0.
    EXPECT_EQ(Work::chip()->Total(), 0);
    EXPECT_EQ(Work::gem()->Total(), 0);
    EXPECT_EQ(Work::vipPoint()->Total(), 501);

    info->SetBalance(UserBalanceParam(R"({"freeChip": 6})"));
    // Here a missing field leaves the balance alone, unlike the core of a user record: the 6 chips
    // stay.
    info->SetBalance(UserBalanceParam());
    EXPECT_EQ(Work::chip()->Total(), 6);
}

TEST_F(User, AnOlderAnswerTakesNoNewFavouriteAway) {
    script = [](const Call&) { return "silent"; };
    const auto& info = Work::userInfo();
    info->set_favoriteCardID("C2");
    // The record below is set before any answer to this save has been waited for, so it may be
    // older than the player's choice.
    GameConnectionManager::SaveUserFavoriteCard("C2", {});
    Set(R"({"favoriteCardID": "C1", "favoriteSlotID": "S1"})");
    // Joined to check both at once: the card stays C2, and the slot S1 from the same record is not
    // taken either.
    EXPECT_EQ(info->favoriteCardID() + info->favoriteSlotID(), "C2");
}

TEST_F(User, TheVipRankFollowsThePointsOfANewLevel) {
    LoadTables();
    // Holds 500 points back under the level-up key. The rank is worked out without them, so it
    // stays 0 until the buffers are released and then reaches 1.
    Work::vipPoint()->RegistActingBuffer(WorkPlayerLevel::GetRewardBufferKey(), 500);
    Work::vipPoint()->AddForPlayerLevelUp(500);
    EXPECT_EQ(Work::expVip()->level(), 0);
    Work::PlayerLevel()->ReleaseRewardBuffers();
    EXPECT_EQ(Work::expVip()->level(), 1);
}

TEST_F(User, ExperienceStaysWithinItsLimits) {
    LoadTables();
    const auto& exp = Work::expPlayer();
    EXPECT_EQ(exp->levelMax(), 3);
    exp->SetExp(30);
    // 30 - 50 would be below 0, so the change is refused as a whole and not cut down to 0; 30 - 20
    // is possible and leaves 10.
    EXPECT_FALSE(exp->Calc(-50));
    EXPECT_EQ(exp->exp(), 30);
    exp->Calc(-20);
    EXPECT_EQ(exp->exp(), 10);
    // Cleared first, so that the flag seen below comes from the next step.
    exp->set_isLevelUp(false);
    // 10 + 90 = 100 is exactly where level 2 begins, and from there 300 - 100 = 200 are missing to
    // level 3.
    EXPECT_TRUE(exp->Calc(90));
    EXPECT_TRUE(exp->isLevelUp());
    EXPECT_EQ(exp->prevlevel(), 1);
    EXPECT_EQ(exp->nextLevelRemainExp(), 200);
    // Added to 100 this would overflow, so the limit has to be applied without forming the sum.
    // The result is 300, the start of the highest level.
    exp->Calc(std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(exp->exp(), 300);
    EXPECT_TRUE(exp->isLevelMax());
    EXPECT_EQ(exp->nextLevelRemainExp(), 0);
}

TEST_F(User, NamesAreShort) {
    const auto& player = Work::player();
    // A name ends at its first space, so one that begins with a space is empty, and it has room
    // for 18 units. An umlaut takes one unit, though two bytes in UTF-8. The emoji takes two:
    // after 17 digits just one is left, and it is dropped whole instead of being cut in half.
    const struct {
        const char *name, *kept;
    } rows[] = {{"Maria Luisa", "Maria"},
                {"1234567890123456789012345", "123456789012345678"},
                {" x", ""},
                {"ääääääääääääääääääää", "ääääääääääääääääää"},
                {"12345678901234567😀", "12345678901234567"}};
    for (const auto& row : rows) {
        player->SetName(row.name);
        EXPECT_EQ(player->name(), row.kept);
    }
    player->SetLoginCount(4);
    // A count of 0 is ignored and does not wipe out the 4.
    player->SetLoginCount(0);
    EXPECT_EQ(player->loginCount(), 4);
}

TEST_F(User, FlagsAreReportedOnceWhenTheyGoOn) {
    LoadTables();
    const auto& flag = Work::flag();
    EXPECT_EQ(flag->GetUserFlagList(), WorkFlag::Bytes(128));
    // Of these calls the first reports bit 10. Repeating it, switching it off and setting it for
    // the client alone send nothing. In the list the first flag is already on, so bit 11 is the
    // one that goes out, while the last two have no row in the table.
    flag->SetFlag(USER_FLAG_TUT_SLOT, true);
    flag->SetFlag(USER_FLAG_TUT_SLOT, true);
    flag->SetFlag(USER_FLAG_TUT_SLOT, false);
    flag->SetFlagOnlyClient(USER_FLAG_TUT_SLOT, true);
    flag->SetFlag(std::vector{USER_FLAG_TUT_SLOT, USER_FLAG_TUT_WELCOME, USER_FLAG_TUT_100, USER_FLAG_NULL});
    EXPECT_TRUE(Until([&] { return calls.size() == 2; }));
    // Gives a third report, which would be one too many, the time to show up.
    Frames(5);
    EXPECT_THAT(Reported(), ElementsAre(ElementsAre(10), ElementsAre(11)));
    // Bits 10 and 11 are in byte 10 / 8 = 1, at positions 2 and 3, which makes 4 + 8.
    EXPECT_EQ(flag->GetUserFlagList()[1], 4 + 8);

    const LogCatcher log;
    // An empty list says nothing about the flags and must not clear them.
    Set(R"({"flag": {"flags": []}})");
    Set(R"({"flag": {"flags": [4, 256]}})");  // nothing of a damaged set
    EXPECT_TRUE(flag->GetFlag(USER_FLAG_TUT_SLOT));
    // The text "8" is read as a number. In byte 1 it is bit 8 + 3 = 11, so WELCOME stays and SLOT
    // goes off, and the list takes on the length of two bytes.
    Set(R"({"flag": {"flags": [0, "8"]}})");
    EXPECT_FALSE(flag->GetFlag(USER_FLAG_TUT_SLOT));
    EXPECT_TRUE(flag->GetFlag(USER_FLAG_TUT_WELCOME));
    EXPECT_EQ(flag->GetUserFlagList().size(), 2u);
}

TEST_F(User, AnOlderAnswerTakesNoNewFlagAway) {
    LoadTables();
    script = [](const Call&) { return "silent"; };
    Work::flag()->SetFlag(USER_FLAG_TUT_SLOT, true);
    // Arrives before the report has been answered, so its zeros may be older than the flag.
    Set(R"({"flag": {"flags": [0, 0]}})");
    EXPECT_TRUE(Work::flag()->GetFlag(USER_FLAG_TUT_SLOT));
}

TEST_F(User, FlagsKeepTheirPositions) {
    EXPECT_EQ(UserFlagID::ID_TO_IDX(USER_FLAG_BANNER_FAN_PAGE), 70);
    // 128 bytes have the bits 0 to 1023, so 1023 is still found and 1024 gives -1.
    EXPECT_EQ(UserFlagID::BIT_TO_IDX("1023"), 119);
    EXPECT_EQ(UserFlagID::BIT_TO_IDX("1024"), -1);
}

TEST_F(User, TheFirstVisitOfADayIsReported) {
    LoadTables();
    // Both calls return true, but isDailyFirstLogin holds for the first one alone, and bit 12 is
    // reported once.
    EXPECT_TRUE(Work::system()->CheckFirstLogin());
    EXPECT_TRUE(Work::system()->isDailyFirstLogin());
    EXPECT_TRUE(Work::system()->CheckFirstLogin());
    EXPECT_FALSE(Work::system()->isDailyFirstLogin());
    Frames(5);
    EXPECT_THAT(Reported(), ElementsAre(ElementsAre(12)));

    // A copy that outlives Destroy. In the new state bit 12 is already set, which is how a restart
    // on the same day is told from a first visit.
    const auto bytes = Work::flag()->GetUserFlagList();
    Work::Destroy();
    Work::Create();
    Work::flag()->SetUserFlagList(bytes);
    EXPECT_FALSE(Work::system()->CheckFirstLogin());
}

TEST_F(User, SettingsFollowDeviceAndServer) {
    Add<GlobalTimer>();
    Add<SoundManager>();
    const auto volume = [&](const char* group) {
        Frames(20);  // while it fades
        return SoundUtil::DBToVol(*Game::current().devices().sound->GroupVolume(group));
    };
    const auto& config = Work::config();
    // The language decides and not the country, so de_CH is German; a language without texts of
    // its own, such as pl, becomes English.
    const struct {
        const char* locale;
        LangType::ID language;
    } rows[] = {{"de_CH", LangType::ID::MSG_LANG_TYPE_GER},
                {"nb_NO", LangType::ID::MSG_LANG_TYPE_NOR},
                {"ja_JP", LangType::ID::MSG_LANG_TYPE_JPN},
                {"pl_PL", LangType::ID::MSG_LANG_TYPE_ENG}};
    for (const auto& row : rows) {
        SetDeviceCulture(row.locale);
        config->Init();
        EXPECT_TRUE(config->IsSameLangType(row.language)) << row.locale;
    }
    // The culture belongs to the whole process and not to this test.
    SetDeviceCulture("");

    config->set_masterVolume(37.9F);
    config->enableBonusRouletteNotice = false;
    // The settings go through their JSON form. The volume loses its fraction, 37.9 to 37, without
    // rounding, and the notice is stored the other way round, as disabled.
    const UserConfigParam saved(config->GetCurConfig().ToJSON());
    EXPECT_EQ(saved.masterVolume(), 37);
    EXPECT_TRUE(saved.Get<bool>("bonusPushDisable"));
    // Without stored settings the defaults come back, so the false two lines on must have come
    // from saved.
    config->Init();
    EXPECT_TRUE(config->enableBonusRouletteNotice);
    config->Init(saved);
    EXPECT_FALSE(config->enableBonusRouletteNotice);
    EXPECT_NEAR(volume("Master"), 0.37, 0.001);

    // An unknown language is left unset and a volume above the range becomes 100. The music has no
    // field here and is off, while the trap notice is on without one.
    config->Init(UserConfigParam(R"({"lang": 99, "masterVolume": 150})"));
    EXPECT_EQ(config->langType(), std::nullopt);
    EXPECT_EQ(config->masterVolume(), 100);
    EXPECT_FALSE(config->isEnableBGM());
    EXPECT_EQ(volume("BGM"), 0);
    EXPECT_TRUE(config->enableTrapBreakNotice);
    // Changing and loading settings must not send anything by itself.
    EXPECT_TRUE(calls.empty());
}

TEST_F(User, ScenesHaveKinds) {
    using Scene = Rododivi_Name_Type::ID;
    using Kind = GameSystemDefine::SCENE_TYPE;
    // LOBBY_QUEST is a game in spite of its name, and COUNT and NONE, which are no real scenes,
    // have no kind.
    const struct {
        Scene scene;
        Kind kind;
    } rows[] = {{Scene::TITLE, Kind::TITLE},      {Scene::LOBBY, Kind::LOBBY},
                {Scene::LOBBY_QUEST, Kind::GAME}, {Scene::SLOT_FAFNIR_01, Kind::GAME},
                {Scene::COUNT, Kind::NONE},       {Scene::NONE, Kind::NONE}};
    const auto manager = Add<GlobalValueManager>();
    EXPECT_EQ(manager->GetSceneIDName(), "SLOT_000");
    for (const auto& row : rows) {
        manager->SetSceneID(row.scene);
        EXPECT_EQ(manager->sceneType(), row.kind);
    }
}

}  // namespace
}  // namespace Kd521

// Which cards the player has, and what is told of them.
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/CardObtainDataManager.h"
#include "data/reward/SpecialCardDataManager.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

// Sets up a small world of tables and one player's record, then asks the card managers what that
// player owns, sees and is told. The constructor fills the tables before the Load calls that read
// them and hands the player's record to Work last. The tests query static managers, so the state
// they share lives there and in Work. SpecialCardDataManager is loaded by the one test that needs
// it, though its table is set here.
class Cards : public DataTest {
protected:
    Cards() {
        tables["game/gameParam"] = R"([{"type": "NORMAL_LOBBY_STAGE_COUNT", "value": 30},
            {"type": "ENABLE_GET_CARD_REWARD", "value": 1}])";
        tables["card/CardObtainParam"] = R"([
            {"name": "NORMAL_STAGE", "obtainMessageID": "STAGE"}, {"name": "EVENT_STAGE", "obtainMessageID": "IN_$$_NAME_$$"},
            {"name": "ITEM_RANKING", "obtainMessageID": "IN_$$_NAME_$$", "detailMessageID": "STAGE"},
            {"name": "PUZZLE_COMPLETE"}])";
        // The player is at stage 5, and at 3 in event E. An obtainValue equal to the stage is
        // enough, so near (5) and event (3) are owned and next (6) is not. The rows are not in
        // order of priority, while the expected lists are.
        tables["card/cardData"] = R"([
            {"cardID": "far", "priority": 9, "obtainType": "NORMAL_STAGE", "eventID": "NORMAL", "obtainValue": 30},
            {"cardID": "near", "priority": 2, "obtainType": "NORMAL_STAGE", "eventID": "NORMAL", "obtainValue": 5, "rarity": 2},
            {"cardID": "next", "priority": 3, "obtainType": "NORMAL_STAGE", "eventID": "NORMAL", "obtainValue": 6},
            {"cardID": "given", "priority": 4, "obtainType": "NORMAL_STAGE", "eventID": "NORMAL", "obtainValue": 29},
            {"cardID": "event", "priority": 1, "obtainType": "EVENT_STAGE", "eventID": "E", "obtainValue": 3},
            {"cardID": "puzzle", "priority": 5, "obtainType": "PUZZLE_COMPLETE", "eventID": "E", "obtainValue": 1},
            {"cardID": "unruled", "priority": 6, "obtainType": "GROUP_RANKING", "eventID": "E"}])";
        tables["stageEvent/stageEventSpecialCard"] = R"([
            {"specialCardID": "1", "eventID": "E", "cardID": "given", "obtainType": "EXCHANGE_STORE", "num": 20},
            {"specialCardID": "2", "eventID": "E", "cardID": "puzzle", "obtainType": "PUZZLE_COMPLETE", "clipScaleX": 0},
            {"specialCardID": "3", "eventID": "F", "cardID": "unknown", "obtainType": "EXCHANGE_STORE"}])";
        Load<GameDataManager>();
        Load<CardObtainDataManager>();
        Load<CardDataManager>();
        // A count of 1 makes given owned although its stage, 29, is far off; puzzle is listed with
        // 0 and stays unowned.
        Work::userInfo()->SetUserInfo(UserDataParam(
            R"({"stage": 5, "eventStage": [{"eventId": "E", "stage": 3}], "cards": {"given": 1, "puzzle": 0},
                "cardRewards": {"given": 1}})"));
    }
    static std::string Names(const std::vector<CardDataParam>& cards) {
        std::string names;
        for (const auto& card : cards) names += card.cardID() + " ";
        return names;
    }
};

TEST_F(Cards, AreOwnedByStageOrByGift) {
    EXPECT_EQ(Names(CardDataManager::GetMyCardList()), "event near given ");
    // Here next joins although it is a stage away, but far, at 30, does not; nor does unruled,
    // whose obtainType has no row in CardObtainParam.
    EXPECT_EQ(Names(CardDataManager::GetVisibleCardList()), "event near next given ");
    EXPECT_FALSE(CardDataManager::GetCard("unknown").IsOwned());

    // A reward needs a card that is owned and not yet rewarded: next fails the first condition,
    // given the second, through its entry in cardRewards.
    EXPECT_TRUE(CardDataManager::GetCard("near").CanGetReward());
    EXPECT_FALSE(CardDataManager::GetCard("given").CanGetReward()) << "twice";
    EXPECT_FALSE(CardDataManager::GetCard("next").CanGetReward());
    EXPECT_EQ(CardDataManager::GetCard("near").rarityStr(), "★★☆☆☆☆");
}

TEST_F(Cards, TellHowTheyAreObtained) {
    class Texts : public MsgText {
    public:
        // The object must be current before the rows are checked; its destructor ends that when
        // the test leaves the scope, even after a failed expectation.
        Texts() {
            BecomeCurrent();
            CreateDic(0, JsonList<MsgData>(R"([{"name": "STAGE", "eng": "Stage $$_NUM_$$"},
                {"name": "IN_E", "eng": "Halloween"},
                {"name": "MSG_ID_GAME_CARD_DETAIL_OBTAIN_NORMAL_STAGE", "eng": "at $$_NUM_$$"}])"));
        }
        ~Texts() override { EndCurrent(); }
        LangType::ID langType() const override { return LangType::ID::MSG_LANG_TYPE_ENG; }
    } texts;
    // For EVENT_STAGE the event is put into IN_$$_NAME_$$, which gives IN_E and so Halloween. Its
    // row has no detailMessageID, and the second line comes from
    // MSG_ID_GAME_CARD_DETAIL_OBTAIN_NORMAL_STAGE; ITEM_RANKING names STAGE instead.
    const struct {
        CardObtainType::ID type;
        const char* event;
        const char* text;
    } rows[] = {
        {CardObtainType::ID::NORMAL_STAGE, "NORMAL", "@Stage 7"},
        {CardObtainType::ID::EVENT_STAGE, "E", "@Halloween\nat 7"},
        {CardObtainType::ID::ITEM_RANKING, "E", "@Halloween\nStage 7"},
        {CardObtainType::ID::ITEM_RANKING, "", ""},
        {CardObtainType::ID::PUZZLE_COMPLETE, "E", ""},
    };
    for (const auto& row : rows)
        EXPECT_EQ(CardObtainDataManager::GetCardObtainParam(row.type).GetObtainMessage(row.event, 7),
                  row.text);
}

TEST_F(Cards, CanBeSpecialInAnEvent) {
    Load<SpecialCardDataManager>();
    using enum SpecialCardObtainType::ID;
    EXPECT_EQ(SpecialCardDataManager::GetSpecialCardsFromObtainType(EXCHANGE_STORE).size(), 2);
    EXPECT_EQ(SpecialCardDataManager::GetSpecialCardsFromObtainType("E", EXCHANGE_STORE).size(), 1);
    // What comes back are the cardID values, not the specialCardID ones.
    EXPECT_EQ(SpecialCardDataManager::GetSpecialCardIDsFromEventID("E"),
              (std::vector<std::string>{"given", "puzzle"}));
    // Ownership is that of the ordinary card with the same cardID; unknown has no row in cardData.
    EXPECT_TRUE(SpecialCardDataManager::GetSpecialCardFromCardID("given").IsOwned());
    EXPECT_FALSE(SpecialCardDataManager::GetSpecialCardFromCardID("unknown").IsOwned());
    // The table's 0 is read as 1.
    EXPECT_EQ(SpecialCardDataManager::GetSpecialCardFromCardID("puzzle").clipScaleX(), 1);
}

}  // namespace
}  // namespace Kd521

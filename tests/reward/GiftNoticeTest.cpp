// What the notice beside the gift box tells, one after another.
#include "core/GlobalTimer.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkGift.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/SpecialCardDataManager.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

// Gives the player three special cards of a running event as gifts and records which card the
// notice shows while frames pass. The tables and the player's data are filled in first, then the
// notice is created from its prefab and watched. The fixture reads from the game's own assets and
// from those of the tests.
class GiftNotice : public DataTest {
protected:
    GiftNotice()
        : DataTest(std::vector<std::filesystem::path>{SOURCE_ROOT "/assets", SOURCE_ROOT "/tests/assets"}) {}
};

TEST_F(GiftNotice, ShowsCardsInTheOrderOfTheirEvent) {
    tables["card/cardData"] = R"([{"cardID": "cat"}, {"cardID": "dog"}, {"cardID": "fox"}])";
    tables["stageEvent/stageEventSpecialCard"] =
        R"([{"specialCardID": "1", "eventID": "E", "cardID": "cat"}, {"specialCardID": "2", "eventID": "E", "cardID": "dog"},
            {"specialCardID": "3", "eventID": "E", "cardID": "fox"}])";
    Load<CardDataManager>();
    Load<SpecialCardDataManager>();
    Work::stageEvent()->SetCurrentStageEvent(CurrentStageEventResponceParam(
        R"({"eventList": [{"eventID": "E", "startDate": 0, "endDate": 9999999999999}]})"));
    // The gifts come as fox, cat, dog, while the event lists cat, dog, fox. A notice that kept the
    // order of arrival would fail.
    Work::gift()->SetReceivedGift(ReceivedGifts(
        R"({"gifts": [{"id": "1", "cate": 9, "itemID": "fox", "num": 1}, {"id": "2", "cate": 9, "itemID": "cat", "num": 1},
                      {"id": "3", "cate": 9, "itemID": "dog", "num": 1}]})"));
    Add<GlobalTimer>();
    const ObjectRef notice = Templates::current().Create("Scene/CasinoLobby/Gifts/Notice.prefab");
    std::vector<std::string> shown;
    // Ends after the third card, or after 300 frames if the notice does not get that far.
    for (int i = 0; i < 60 * 5 && shown.size() < 3; ++i) {
        Frame();
        for (const char* const card : {"cat", "dog", "fox"}) {
            const ObjectRef view = notice->FindBelow(card);
            // A card stays for many frames but is noted once, because it is compared with the last
            // one noted. One that came back after another would be noted again and break the
            // expected list.
            if (view && view->active() && (shown.empty() || shown.back() != card)) shown.emplace_back(card);
        }
    }
    EXPECT_THAT(shown, testing::ElementsAre("cat", "dog", "fox"));
}

}  // namespace
}  // namespace Kd521

// A special card as screens show it: face up, and under a lock until the player has it.
#include <fstream>

#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/SpecialCardDataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "reward/UICollectionCardImage.h"
#include "reward/UIExchangePrizeCardView.h"
#include "tests/data/DataTest.h"
#include "tests/engine/TemporaryFolder.h"

namespace Kd521 {
namespace {

// Builds a small card template in a temporary folder and follows one card view through its states:
// locked, unlocked, and without a card. The folder is handed to DataTest as the place for assets,
// the fixture writes the template there, and the test fills the tables before it creates the
// object.
struct Folder {
    TemporaryFolder folder;
};
// Folder must stay the first base. Bases are built in the order in which they are named, and the
// constructor of DataTest is already given the path; with the order turned round it would read a
// folder that does not exist yet.
class SpecialCardView : Folder, public DataTest {
protected:
    SpecialCardView() : DataTest(folder.path()) {
        // The stream is a temporary, so the file is written out and closed at the end of this
        // statement, before a test asks for the template.
        std::ofstream(folder.path() / "Card.yaml") << R"(
components:
  - UIExchangePrizeCardView: { lockView_: lock, requireNumLabel_: number, collectionCardImage_: card, clipping_: true }
children:
  - { name: card, components: [ UICollectionCardImage ], children: [ { name: CardSprite, components: [ Sprite ] } ] }
  - { name: lock }
  - { name: number, components: [ Label ] }
)";
    }
};

TEST_F(SpecialCardView, IsLockedUntilThePlayerHasTheCard) {
    tables["card/cardData"] = R"([{"cardID": "cat", "sprite": "cat"}])";
    tables["stageEvent/stageEventSpecialCard"] =
        R"([{"specialCardID": "1", "eventID": "E", "cardID": "cat", "num": 20, "clipOffsetX": 7, "clipScaleY": 2}])";
    Load<CardDataManager>();
    Load<SpecialCardDataManager>();
    EXPECT_THAT(Templates::current().Check("Card"), testing::IsEmpty());
    const auto object = Templates::current().Create("Card");
    const auto view = object->GetComponent<UIExchangePrizeCardView>();
    const auto image = object->GetComponentInChildren<UICollectionCardImage>();
    const auto lock = object->FindBelow("lock");

    // The itemID leads to the special card of the same cardID, whose num of 20, offset of 7 and
    // scale of 2 are checked below. The 12000 belong to the prize and are shown shortened.
    view->Init(ExchangePrizeDataParam(R"({"prizeID": "P", "itemID": "cat", "requiredNum": 12000})"));
    EXPECT_EQ(view->specialCardParam().num(), 20);
    EXPECT_EQ(object->FindBelow("number")->GetComponent<Label>()->text(), "12K");
    EXPECT_TRUE(image->HasValidCardData());
    const auto sprite = object->FindBelow("CardSprite");
    EXPECT_EQ(sprite->GetComponent<Sprite>()->sprite(), "cat");
    EXPECT_EQ(sprite->position().x, 7);
    EXPECT_EQ(sprite->scale().y, 2);
    EXPECT_TRUE(lock->active());

    // The view is not initialised again: one frame after the player's cards have changed, the lock
    // has to be gone.
    Work::userInfo()->SetUserInfo(UserDataParam(R"({"cards": {"cat": 1}})"));
    Frame();
    EXPECT_FALSE(lock->active());

    // A param without a prize switches the view off and also clears the image, so a view that is
    // used again does not keep showing the cat.
    view->Init(ExchangePrizeDataParam());
    EXPECT_FALSE(view->enabled());
    EXPECT_FALSE(image->HasValidCardData());
    EXPECT_EQ(sprite->GetComponent<Sprite>()->sprite(), "card_back");
}

}  // namespace
}  // namespace Kd521

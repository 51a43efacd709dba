// A ranking by stages, which templates can hold.
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "event/UIStageProgressTopNScrollView.h"
#include "event/UITopNScrollViewContent.h"
#include "tests/ui/widget/WidgetTest.h"

namespace Kd521 {
namespace {

// The player is known here by the id me, the same as the searchID of the second entrant, and so a
// row can tell that it shows the player.
class StageRanking : public WidgetTest {
protected:
    StageRanking() {
        Work::Create();
        Work::userInfo()->SetUserInfo(UserDataParam(R"({"id": "me"})"));
    }
    ~StageRanking() override { Work::Destroy(); }

    // The second entrant has no updatedDate on purpose, to cover a stage without a time of
    // clearing.
    const UIStageProgressTopNScrollView::Entrants entrants{R"([
        {"searchID": "ann", "name": "Ann", "rank": 1, "progress": 40, "updatedDate": 1700000000000},
        {"searchID": "me", "name": "Me", "rank": 2, "progress": 39}])"};
};

TEST_F(StageRanking, ListsItsEntrantsOnceTheyHaveCome) {
    const auto ranking = MakeWith<UIStageProgressTopNScrollView>(R"(
components: [ UIStageProgressTopNScrollView: { templateContent: row, uiScrollView: list, loadingAnimation: waiting, ownDataForm: own } ]
children:
  - { name: waiting, components: [ Animator: { controller: Button } ] }
  - { name: row, components: [ UIUserContent ], children: [ { name: UserNameLabel, components: [ Label ] } ] }
  - { name: own, components: [ UIUserContent ], children: [ { name: UserNameLabel, components: [ Label ] } ] }
  - { name: list, use: Prefab/List.prefab }
)");
    Frame();
    // The form for the player's own data stays hidden until SetOwnData is called, even though the
    // template leaves it active.
    const ObjectRef root = &ranking->object(), own = root->FindBelow("own");
    EXPECT_FALSE(own->active());
    ranking->SetDataList(entrants);
    ranking->SetOwnData(entrants[1]);
    Frame();
    // The waiting animation is gone from the tree once the entrants are there, and the rows below
    // the list are named by their index from 0.
    EXPECT_FALSE(root->FindBelow("waiting"));
    EXPECT_EQ(TextOf(root->FindBelow("list")->FindBelow("0")), "Ann");
    EXPECT_EQ(TextOf(root->FindBelow("list")->FindBelow("1")), "Me");
    EXPECT_TRUE(own->active());
    EXPECT_EQ(TextOf(own), "Me");
}

TEST_F(StageRanking, ARowTellsTheStageAndWhenItWasCleared) {
    const auto row = MakeWith<UITopNScrollViewContentForStage>(R"(
components: [ UITopNScrollViewContentForStage: { userNameLabel: name, youIcon: you, rankLabel: rank, stageNumLabel: stage, clearDateLabel: date } ]
children:
  - { name: name, components: [ Label ] }
  - { name: you, components: [ Sprite ] }
  - { name: rank, components: [ Label ] }
  - { name: stage, components: [ Label ] }
  - { name: date, components: [ Label ] }
)");
    // Puts one entrant into the row and joins its four labels, each followed by a bar, with you at
    // the end if the icon is shown. The same row is used twice, so the second call must also
    // overwrite the date of the first.
    const auto texts = [&](const StageProgressRankingUserParam& entrant) {
        row->SetData(entrant);
        std::string all;
        for (const char* const name : {"name", "rank", "stage", "date"})
            all += TextOf(row->object().FindBelow(name)) + "|";
        return all + (row->object().FindBelow("you")->active() ? "you" : "");
    };
    // 1700000000000 milliseconds are 14 November 2023, 22:13:20 UTC; the row leaves out the year
    // and the seconds. Without a date it shows a dash.
    EXPECT_EQ(texts(entrants[0]), "Ann|1|40|11-14 22:13|");
    EXPECT_EQ(texts(entrants[1]), "Me|2|39|-|you");
}

}  // namespace
}  // namespace Kd521

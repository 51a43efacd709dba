// Bars that show a share.
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/numbers/LevelBar.h"
#include "ui/widget/numbers/UICountUpGauge.h"

namespace Kd521 {
namespace {

// Checks bars that show a share by the x scale of a sprite: a gauge with a second bar for the
// loss, one that fills with damage and one that follows a mission. The tests hand over a share or
// change the data behind it, step frames of known length and read back scales and labels. BARS
// holds the children that the fields name; it begins with a line break so that it can follow a
// components line.
class GaugeTest : public WidgetTest {
protected:
    // The share that the bar of that name shows.
    static float Shown(const Component& gauge, const char* bar = "bar") {
        return gauge.object().FindBelow(bar)->scale().x;
    }

    const std::string BARS = R"(
children:
  - { name: bar, components: [ Sprite: { size: [200, 20] } ] }
  - { name: lost, components: [ Sprite ] }
  - { name: now, components: [ Label ] }
  - { name: all, components: [ Label ] }
)";
    const std::string FIELDS = "curGauge: bar, difGauge: lost, displayDifTime: 1, animTime: 1";
};

TEST_F(GaugeTest, NeverLooksEmptyWhileSomethingIsLeft) {
    const auto gauge =
        MakeWith<UIGauge>("components: [ UIGauge: { min: 0.5, max: 1.5, " + FIELDS + " } ]" + BARS);
    Frame();
    // The loss bar has no size of its own in BARS and takes the 200 of the main bar.
    EXPECT_EQ(gauge->object().FindBelow("lost")->GetComponent<Widget>()->size().x, 200);
    // The scale is min + share * (max - min). A share of 0.01 with 5 left is raised to 0.03 and
    // gives 0.53; with 0 left it stays 0.01. A share of 7 is cut to 1.
    const struct {
        float ratio;
        std::int64_t value;
        float scale;
    } rows[] = {
        {0.01F, 5, 0.53F}, {0.01F, 0, 0.51F}, {0.5F, 10, 1}, {0, 0, 0.5F}, {7, 20, 1.5F},
    };
    for (const auto& row : rows) {
        gauge->SetRatio(row.ratio, row.value, false);
        EXPECT_FLOAT_EQ(Shown(*gauge), row.scale);
        EXPECT_FLOAT_EQ(Shown(*gauge, "lost"), row.scale);
    }
}

TEST_F(GaugeTest, TheLossIsSeenForAWhile) {
    clock_.SetTimeScale(0);
    const auto gauge = MakeWith<UIGauge>("components: [ UIGauge: {" + FIELDS + "} ]" + BARS);
    gauge->SetRatio(1, 100, false);
    gauge->SetRatio(0.8F, 80, true);
    Frames(3, 0.25);
    gauge->SetRatio(0.5F, 50, true);  // a second hit holds it up anew
    // The same share again is ignored together with its value.
    gauge->SetRatio(0.5F, 49, true);
    EXPECT_EQ(gauge->value(), 50);
    Frames(4, 0.25);
    EXPECT_FLOAT_EQ(Shown(*gauge), 0.5F);
    // Counted from the first hit, the hold of one second would have ended after the first of these
    // four frames.
    EXPECT_FLOAT_EQ(Shown(*gauge, "lost"), 1);
    Frames(3, 0.25);
    // The slide from 1 to 0.5 takes one second. Its middle is reached after three frames of 0.25
    // seconds, not two, as one frame passes before it moves.
    EXPECT_FLOAT_EQ(Shown(*gauge, "lost"), 0.75F);
    Frames(2, 0.25);
    EXPECT_FLOAT_EQ(Shown(*gauge, "lost"), 0.5F);

    // One that was hidden meanwhile can show the next loss.
    gauge->SetRatio(0.4F, 40, true);
    gauge->object().SetActive(false);
    gauge->object().SetActive(true);
    gauge->SetRatio(0.2F, 20, true);
    // These 2.5 seconds cover the hold, the slide and the frame between them.
    Frames(10, 0.25);
    EXPECT_FLOAT_EQ(Shown(*gauge, "lost"), 0.2F);
}

TEST_F(GaugeTest, FillsUpWithTheDamage) {
    const auto gauge = MakeWith<UICountUpGauge>(
        "components: [ UICountUpGauge: { curValueLabel: now, maxValueLabel: all, " + FIELDS + " } ]" + BARS);
    Frame();
    HPDataParam boss;
    // The gauge keeps following this data, so the later changes need no further call.
    gauge->Init(boss);
    EXPECT_EQ(Shown(*gauge), 0);
    boss.set_maxHP(4000);
    // The maximum comes first, since hp is cut to it.
    boss.set_hp(9999);
    EXPECT_EQ(boss.hp(), 4000);
    boss.set_hp(1000);
    boss.set_displayHP(3000);
    Frame();
    // The share is the damage on display, (4000 - 3000) / 4000; the hp of 1000 would give 0.75.
    EXPECT_EQ(Shown(*gauge), 0.25F);
    EXPECT_EQ(TextOf(gauge->object().FindBelow("now")) + "/" + TextOf(gauge->object().FindBelow("all")),
              "1,000/4,000");
}

class LevelBarTest : public GaugeTest {
protected:
    // Work has to exist before its stage info can be used. The threshold of 100 makes a progress
    // number equal to its percentage.
    LevelBarTest() {
        Work::Create();
        SlotStageParam stage(
            R"({"stageID":"S1","missions":[{"slotID":"A","mission":{"type":1,"threshold":100}}]})");
        Work::slotStageInfo()->StartMissionPlayMode(stage, "", "", 0);
        SetProgress(0);
        bar_ = MakeWith<LevelBar>("components: [ LevelBar: { gauge: bar, labelPercent: now } ]" + BARS);
    }
    ~LevelBarTest() override { Work::Destroy(); }

    static void SetProgress(std::int64_t percent) {
        Work::slotStageInfo()->SetProgressNum(percent);
        Work::slotStageInfo()->CalcCurProgressPercent();
    }
    std::string Percent() const { return TextOf(bar_->object().FindBelow("now")); }

    Ref<LevelBar> bar_;
};

TEST_F(LevelBarTest, RunsOnThroughTheNextMission) {
    SetProgress(80);
    bar_->UpdateBar(true, 1);
    Frames(4, 0.25);
    EXPECT_TRUE(bar_->IsEndPerformance());
    EXPECT_EQ(Percent(), "80.00%");

    SetProgress(30);
    // 30 after 80 counts as a new mission: 20 to the end and 30 more are 50 in one second, or 12.5
    // a step. The first step is taken within UpdateBar, so 92.5 shows before any frame, and 105
    // shows as 5.
    bar_->UpdateBar(true, 1);
    EXPECT_FALSE(bar_->IsEndPerformance());
    std::string seen = Percent();
    for (int i = 0; i < 3; ++i) {
        Frame(0.25);
        seen += " " + Percent();
    }
    EXPECT_EQ(seen, "92.50% 5.00% 17.50% 30.00%");
    EXPECT_FLOAT_EQ(Shown(*bar_), 0.3F);
}

TEST_F(LevelBarTest, ACompleteMissionShowsAFullBar) {
    // Whatever the start, the bar has to rest at exactly 1, since a step beyond the end wraps
    // round to an almost empty bar.
    for (const float start : {0.0F, 0.1F, 0.3F, 0.7F}) {
        bar_->set_curMsnNum(start);
        SetProgress(100);
        bar_->UpdateBar(true, 0.7F);
        Frames(25);
        EXPECT_EQ(Percent(), "100.00%");
        EXPECT_EQ(Shown(*bar_), 1);
    }
    bar_->UpdateBar(true, 1);  // which stays so
    Frame(0.25);
    EXPECT_EQ(Percent(), "100.00%");
    SetProgress(50);
    // Without the animation it goes back to 50 at once instead of running on through the end.
    bar_->UpdateBar(false, 1);
    EXPECT_EQ(Percent(), "50.00%");
    Work::slotStageInfo()->set_curPlayMode(GameSlotDefine::PLAY_MODE::FREE_PLAY);
    SetProgress(60);
    // In free play the update changes nothing, so the last share stays.
    bar_->UpdateBar(false, 1);
    EXPECT_EQ(Percent(), "50.00%");
}

}  // namespace
}  // namespace Kd521

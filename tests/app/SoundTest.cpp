/*
 * Plays sounds by name from a small served table, moves time on in fixed steps and then counts
 * what the sound device still plays. The fixture's constructor brings up index, table, files and
 * SoundManager in that order, and the tests rely on all of them being ready. What
 * SoundManager::Play returns is the place that the sound takes: 0 and 1 for the usual music, 2 and
 * 3 for other music, 4 and up for effects, and -1 when nothing is started. The last test does
 * without the fixture and holds the shipped table against the shipped files and the names in the
 * code.
 */
#include <regex>

#include "app/sound/SoundHandle.h"
#include "app/sound/SoundManager.h"
#include "data/JsonIndexDataManager.h"
#include "data/social/FacebookGameManager.h"
#include "engine/motion/Animator.h"
#include "engine/sound/SoundLibrary.h"
#include "net/GameResponseParam.h"
#include "tests/app/AssetTest.h"

using namespace PjSystem;

namespace {

// A table of a few sounds, each a second long. The third of them cannot be found.
constexpr const char* TABLE = R"([
    {"name": "USUAL1", "type": 0, "group": "BGM_USUALLY", "loop": true, "vol": 80, "filename": "a.ogg"},
    {"name": "USUAL2", "type": 0, "group": "BGM_USUALLY", "loop": true, "vol": 80, "filename": "b.ogg"},
    {"name": "USUAL3", "type": 0, "group": "BGM_USUALLY", "loop": true, "vol": 80, "filename": "no.ogg"},
    {"name": "BOSS", "type": 0, "group": "BGM", "loop": true, "vol": 100, "filename": "a.ogg"},
    {"name": "TAP", "type": 1, "group": "SE", "vol": 50, "filename": "tap.ogg"},
    {"name": "ODD", "type": 2, "group": "SE", "vol": 50, "filename": "tap.ogg"},
    {"name": "REMOTE", "type": 1, "group": "SE", "vol": 50, "filename": "far.ogg", "isAddressable": true}])";

class SoundTest : public AssetTest {
protected:
    SoundTest() {
        LocalDataManager::Use(storage_, "0123456789abcdefghij");
        FacebookGameManager::OnGetShareIconDomain(
            GameResponseParam(R"({"result": {"domain": "http://bucket/facebookData/"}})"));
        // Three of the files in the table get a beep. There is none for no.ogg and far.ogg, so
        // USUAL3 and REMOTE have nothing to play.
        for (const char* name : {"BGM/a", "BGM/b", "SE/tap"}) Write(fmt::format("Sound/{}.yaml", name), BEEP);
        Start({"Sound/BGM/a.ogg", "Sound/BGM/b.ogg", "Sound/SE/tap.ogg"});
        const auto index = Add<JsonIndexDataManager>();
        // The index lists the sound table, so it has to be complete before the table is asked for.
        Until([&] { return index->isComplete(); });
        const auto table = Add<SoundDataManager>();
        Until([&] { return table->isComplete(); });
        for (const char* url : {"Sound/BGM/a.ogg", "Sound/BGM/b.ogg", "Sound/SE/tap.ogg"})
            ResourceManager::Load(url);
        // Loading ends here, before the manager exists, so that it does not eat into the short
        // times that the tests measure.
        Until([] { return !ResourceManager::IsLoading(""); });
        Add<SoundManager>();
    }

    // Requests with a body are left to NetTest. The others are told apart by the end of their URL,
    // and what is neither the index nor the table gets a 404, as the download of far.ogg does.
    std::optional<HttpAnswer> Answer(const HttpRequest& request) override {
        if (request.body) return NetTest::Answer(request);
        if (request.url.ends_with("jsonIndex.json")) {
            return HttpAnswer{.status = 200, .body = R"({"Json/Sound/SoundParam": {"hash": "1"}})"};
        }
        if (request.url.ends_with("SoundParam.json")) return HttpAnswer{.status = 200, .body = TABLE};
        return HttpAnswer{HttpResult::ProtocolError, "404", 404, {}};
    }
    // Rounds to whole frames instead of cutting off: 0.15 / 0.05 comes out just below 3 in
    // floating point, and a plain cast would run two frames instead of three.
    void Seconds(double seconds) {
        for (int i = 0; i < static_cast<int>(std::lround(seconds / 0.05)); ++i) Frame(0.05);
    }
    // Asks the device about its own numbers, which are not the places that Play returns: the first
    // sound of a test has number 1 here, whatever its place. Sounds numbered 200 or higher would
    // not be counted.
    std::size_t Heard() const {
        std::size_t heard = 0;
        for (std::int64_t number = 0; number < 200; ++number) heard += sound().IsPlaying(number);
        return heard;
    }

private:
    MemoryStorage storage_;
};

TEST_F(SoundTest, StartsAnEffectOnceAFrameAndThirtyAtATime) {
    // Places 0 to 3 belong to music, so the first effect gets 4. The same effect is refused a
    // second time within the frame unless isForcePlay is set; a type that is neither 0 nor 1 and
    // an unknown name are refused as well.
    EXPECT_EQ(SoundManager::Play("TAP"), 4);
    EXPECT_EQ(SoundManager::Play("TAP"), -1);
    EXPECT_EQ(SoundManager::Play("TAP", {.isForcePlay = true}), 5);
    EXPECT_EQ(SoundManager::Play("ODD"), -1);
    EXPECT_EQ(SoundManager::Play("UNKNOWN"), -1);
    Frame();
    // Places 4 and 5 are taken, so 28 more, 6 to 33, make up the thirty. The next one is refused
    // although it is forced.
    for (int i = 6; i < 34; ++i) EXPECT_EQ(SoundManager::Play("TAP", {.isForcePlay = true}), i);
    EXPECT_EQ(SoundManager::Play("TAP", {.isForcePlay = true}), -1);
    Seconds(0.1);
    EXPECT_EQ(Heard(), 30U);
    Seconds(2);
    EXPECT_EQ(Heard(), 0U);
    // The beeps last a second, so after two the places are free again and counting restarts at 4.
    EXPECT_EQ(SoundManager::Play("TAP"), 4);
}

TEST_F(SoundTest, MeetsBothOfTwoThatPlayTheSame) {
    for (int i = 0; i < 2; ++i) SoundManager::Play("TAP", {.isForcePlay = true, .isLoop = true});
    Seconds(0.1);
    EXPECT_EQ(Heard(), 2U);
    SoundManager::Pitch("TAP", 0);  // behind a window
    // The device numbers of the two loops. Both must be silenced, not just the first one that
    // bears the name.
    for (const std::int64_t number : {1, 2}) EXPECT_EQ(sound().Find(number)->pitch, 0);
    for (int i = 0; i < 2; ++i) SoundManager::Stop("TAP", 0.3F);
    Seconds(0.5);
    EXPECT_EQ(Heard(), 0U);
}

TEST_F(SoundTest, LetsTheClickBeHeardThatLeadsToAnotherScene) {
    SoundManager::Play("TAP");
    // The click was started in this very frame and survives the stop, whereas Stop by name,
    // further down, silences it at once in spite of its fade of a second.
    SoundManager::StopAllWithoutBGM_USUALLY(1);
    Seconds(0.1);
    EXPECT_EQ(Heard(), 1U);
    Seconds(1);
    EXPECT_EQ(Heard(), 0U);
    SoundManager::Play("TAP");
    SoundManager::Stop("TAP", 1);  // this one is not wanted any more
    Seconds(0.1);
    EXPECT_EQ(Heard(), 0U);
}

TEST_F(SoundTest, CrossFadesMusicInTwoPairs) {
    EXPECT_EQ(SoundManager::Play("USUAL1"), 0);
    Seconds(0.1);
    EXPECT_EQ(SoundManager::Play("USUAL1"), 0);
    EXPECT_EQ(SoundManager::Play("BOSS"), 2);
    // USUAL1 holds place 0 and fades out while USUAL2 comes in at place 1. BOSS belongs to the
    // other pair and is not touched, so three sounds are heard after 0.15 of the 0.2 seconds.
    EXPECT_EQ(SoundManager::Play("USUAL2", {.fadeTime = 0.2F}), 1);
    Seconds(0.15);
    EXPECT_EQ(Heard(), 3U);
    EXPECT_EQ(SoundManager::Play("USUAL1"), 0);  // fades out, and is not started anew
    Seconds(0.3);
    EXPECT_EQ(Heard(), 2U);
    // The mixer group given here overrides the one in the table: USUAL1 now joins the pair of
    // BOSS, takes its free place 3 and lets BOSS fade out. USUAL2 goes on at place 1.
    EXPECT_EQ(SoundManager::Play("USUAL1", {.mixerGroupName = "BGM"}), 3);
    Seconds(0.5);
    EXPECT_EQ(Heard(), 2U);  // the boss has gone, the usual music has not

    // With a fade of 0 the sound is gone without another frame. USUAL2 is what remains.
    SoundManager::StopAllWithoutBGM_USUALLY(0);
    EXPECT_EQ(Heard(), 1U);
    // The place is handed out although there is no file, and the music before it fades out all the
    // same, which leaves silence.
    EXPECT_EQ(SoundManager::Play("USUAL3"), 0);  // whose file is missing
    Seconds(1);
    EXPECT_EQ(Heard(), 0U);
}

TEST_F(SoundTest, FadesDelaysAndFollowsTheTimeScale) {
    SoundManager::Play("USUAL1", {.delayTime = 0.5F});
    Seconds(0.4);
    EXPECT_EQ(Heard(), 0U);
    Seconds(0.2);
    EXPECT_EQ(Heard(), 1U);

    const auto handle = world().FindComponent<SoundHandle>();
    EXPECT_FLOAT_EQ(handle->vol(), 0.8F);
    // The volume is a factor on that of the table: 0.8 * 0.5 = 0.4. Halfway through the 0.2
    // seconds it stands at 0.6, between 0.8 and 0.4.
    SoundManager::SetVol("USUAL1", 0.5F, 0.2F);
    Seconds(0.1);
    EXPECT_NEAR(handle->vol(), 0.6F, 0.01F);
    Seconds(0.15);
    EXPECT_FLOAT_EQ(handle->vol(), 0.4F);

    // A time scale of 0 holds the pitch at 0, whatever Pitch asks for. The fade of Stop does not
    // follow it: the sound is still there after 0.3 seconds and gone after 0.7.
    clock().SetTimeScale(0);
    SoundManager::Pitch("USUAL1", -1);
    EXPECT_EQ(sound().Find(1)->pitch, 0);
    SoundManager::Stop("USUAL1", 0.5F);
    SoundManager::SetVol("USUAL1", 1, 0.2F);  // does not bring it back
    Seconds(0.3);
    EXPECT_EQ(Heard(), 1U);
    Seconds(0.4);
    EXPECT_EQ(Heard(), 0U);
    EXPECT_FALSE(handle);
}

TEST_F(SoundTest, EndsWithTheObjectThatItBelongsTo) {
    const auto object = world().Create("button");
    EXPECT_EQ(SoundManager::Play("TAP", {.soundObject = object}), 4);
    Frame();
    Frame();
    // At least one frame has to lie between the two, or the second would be refused. The first
    // still holds place 4 at this moment, hence 5, but just one of them is heard afterwards.
    EXPECT_EQ(SoundManager::Play("TAP", {.soundObject = object}), 5);  // in place of the first
    Seconds(0.1);
    EXPECT_EQ(Heard(), 1U);
    object->Destroy();
    Frame();
    EXPECT_EQ(Heard(), 0U);
    EXPECT_EQ(SoundManager::Play("TAP"), 4);
}

TEST_F(SoundTest, GoesOnWithoutASoundThatCannotBeDownloaded) {
    LogCatcher log;
    EXPECT_EQ(SoundManager::Play("REMOTE"), 4);
    SoundManager::Stop("REMOTE", 1);
    Seconds(1);
    EXPECT_EQ(Heard(), 0U);
    // Getting 4 again shows that the place was given back, here after a Stop during the download
    // and below after the download has failed by itself.
    EXPECT_EQ(SoundManager::Play("REMOTE"), 4);
    Seconds(1);
    EXPECT_EQ(SoundManager::Play("TAP"), 4);
}

TEST_F(SoundTest, IsPlayedByAnimators) {
    Write("Animator/Bell.yaml", R"(
states:
  ring:
    clip: { length: 0.3, events: { 0.2: PlaySound TAP } }
    behaviours: [ PlaySEForAnim: { startSE: TAP, endSE: USUAL1 } ]
    then: still
  still: {}
)");
    world().Create("bell")->AddComponent<Animator>()->SetController("Bell");
    Seconds(0.15);
    EXPECT_THAT(sound().TakePlayed(), testing::ElementsAre("Sound/SE/tap.ogg"));
    Seconds(1);
    // TakePlayed empties its list. The first tap came from startSE on entering the state; this one
    // is the event at 0.2 seconds, and the music is endSE, when the state is left at 0.3.
    EXPECT_THAT(sound().TakePlayed(), testing::ElementsAre("Sound/SE/tap.ogg", "Sound/BGM/a.ogg"));
}

TEST_F(SoundTest, SetsTheVolumesOfTheMixer) {
    EXPECT_FLOAT_EQ(SoundUtil::VolToDB(1), 0);
    EXPECT_NEAR(SoundUtil::VolToDB(0.5F), -6.02F, 0.01F);
    // Zero and less end at -80 dB, since the logarithm has no value there, and -80 is read back as
    // exactly 0.
    EXPECT_FLOAT_EQ(SoundUtil::VolToDB(-1), -80);
    EXPECT_FLOAT_EQ(SoundUtil::DBToVol(-80), 0);

    SoundManager::MixerSetVolBGM(0, 0.3F);
    Seconds(0.15);
    // Fades run evenly in volume, not in decibels: halfway from 1 to 0 is 0.5, about -6 dB, and
    // not -40 dB.
    EXPECT_NEAR(SoundUtil::DBToVol(*sound().GroupVolume("BGM")), 0.5F, 0.01F);
    SoundManager::MixerSetVolBGM(1, 0.1F);  // from where it stands
    Seconds(0.05);
    EXPECT_NEAR(SoundUtil::DBToVol(*sound().GroupVolume("BGM")), 0.75F, 0.01F);
    Seconds(0.3);
    EXPECT_FLOAT_EQ(*sound().GroupVolume("BGM"), 0);
    SoundManager::MixerSetVolSE(0, 0);
    EXPECT_FLOAT_EQ(*sound().GroupVolume("SE"), -80);
}

// An id without a row or a row without a file is a moment of silence that nobody notices.
TEST(SoundTable, HasEverySoundThatCodePlaysAndAFileForEach) {
    const auto read = [](const std::filesystem::path& file) {
        std::ifstream stream(file);
        return std::string(std::istreambuf_iterator<char>(stream), {});
    };
    SoundLibrary library{std::filesystem::path(SOURCE_ROOT "/assets")};
    std::set<std::string> ids;
    for (const auto& file :
         std::filesystem::directory_iterator(SOURCE_ROOT "/server/data/Sound/SoundParam.rows")) {
        for (const SoundParamData sound : JsonList<SoundParamData>(read(file.path()))) {
            ids.insert(sound.soundID());
            // Sounds that are downloaded have no file among the assets and are excused.
            EXPECT_TRUE(sound.isAddressable() || library.Load(sound.url())) << sound.soundID();
        }
    }
    const std::string code = read(SOURCE_ROOT "/src/core/SoundNames.h");
    // Finds quoted names with one of the three prefixes; group 1 is the name without its quotes.
    // Text and pattern are kept in variables because the iterator refers to both while it runs.
    const std::regex id("\"((SE|SD|BGM)_\\w+)\"");
    for (std::sregex_iterator found(code.begin(), code.end(), id), end; found != end; ++found) {
        EXPECT_TRUE(ids.contains(found->str(1))) << found->str(1);
    }
}

}  // namespace

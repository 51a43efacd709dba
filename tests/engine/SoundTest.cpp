/*
 * Tests the sound code at three levels. Voices and group volumes run on a ManualClock, so lengths
 * and positions come out as exact numbers. SoundLibrary turns recipes and sound files, written to
 * a temporary folder, into clips, and the rendered samples are judged by counting their swings and
 * finding their peak. OpenAlSound then plays into OpenAL's null driver, where rendering goes on
 * beside the test thread, so those tests poll and sleep in real time and read the OpenAL source
 * directly.
 */
#include "engine/sound/Sound.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sndfile.h>

#include <cmath>
#include <fstream>
#include <thread>

#include "engine/Log.h"
#include "engine/sound/OpenAlSound.h"
#include "engine/sound/SoundLibrary.h"
#include "tests/engine/TemporaryFolder.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// Makes a silent clip at 1000 frames a second. Samples holds left and right in turn, hence 2000
// values a second: a clip of 0.05 s has 100 values, or 50 frames.
std::shared_ptr<const SoundClip> Clip(std::string name, double seconds) {
    return std::make_shared<SoundClip>(std::move(name), seconds, [seconds](std::stop_token) {
        return Samples{1000, std::vector<std::int16_t>(static_cast<std::size_t>(seconds * 2000))};
    });
}

class SoundTest : public testing::Test {
protected:
    // A quarter of a second is exact in binary, so the tests can compare positions with EXPECT_EQ.
    SoundTest() { clock_.SetFrameSeconds(0.25); }

    // Polls once in each new frame, since a voice moves on by the clock's frames and not by the
    // number of polls.
    void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            clock_.BeginFrame();
            sound_.Poll();
        }
    }

    // Must stand before sound_, which is built with a reference to it.
    ManualClock clock_{0};
    RecordedSound sound_{clock_};
};

TEST_F(SoundTest, ManyOfAKindAtOnceAreSofter) {
    const auto clip = Clip("card", 1);
    // Starts one more voice of the clip and gives the share it got. Each call counts, so the order
    // of the expectations below matters: 1, 1/2, 1/4 within one frame.
    const auto share = [&] { return sound_.Find(sound_.Play({.clip = clip}))->share; };
    EXPECT_EQ(share(), 1);
    EXPECT_EQ(share(), 0.5f);
    EXPECT_EQ(share(), 0.25f);
    EXPECT_EQ(sound_.Find(sound_.Play({.clip = Clip("other", 1)}))->share, 1);
    // The halving is forgotten once the frames move on, so the next voice has the full share
    // again.
    Frames(2);
    EXPECT_EQ(share(), 1);
}

TEST_F(SoundTest, AClipEndsAfterItsLengthDividedByItsPitch) {
    int finished = 0;
    const auto count = [&] { ++finished; };
    const std::int64_t plain = sound_.Play({.clip = Clip("plain", 1), .onFinished = count});
    const std::int64_t fast = sound_.Play({.clip = Clip("fast", 1), .pitch = 2, .onFinished = count});
    const std::int64_t held = sound_.Play({.clip = Clip("held", 1), .pitch = 0, .onFinished = count});
    const std::int64_t loop = sound_.Play({.clip = Clip("loop", 1), .loop = true, .onFinished = count});
    // A missing clip still yields an id that can be asked about. It is not playing, and its Play
    // leaves no name in TakePlayed below.
    const std::int64_t none = sound_.Play({.clip = nullptr});
    EXPECT_FALSE(sound_.IsPlaying(none));
    sound_.Poll();           // still in the frame in which they began
    clock_.SetTimeScale(0);  // a window has paused the game, not its sounds

    // After one frame of 0.25 s the fast voice stands at 0.5 of its 1 s. The second frame brings
    // it to 1 and ends it, while the plain one is at 0.5 and needs four frames.
    Frames(1);
    EXPECT_TRUE(sound_.IsPlaying(fast));
    Frames(1);
    EXPECT_FALSE(sound_.IsPlaying(fast));
    EXPECT_EQ(sound_.Find(plain)->position, 0.5);
    Frames(2);
    EXPECT_FALSE(sound_.IsPlaying(plain));
    // Makes 41 frames in all, or 10.25 s: the loop has gone round ten times and stands at 0.25,
    // and the held voice has not moved.
    Frames(37);
    EXPECT_EQ(sound_.Find(held)->position, 0);
    EXPECT_EQ(sound_.Find(loop)->position, 0.25);
    sound_.Stop(loop);
    EXPECT_FALSE(sound_.IsPlaying(loop));
    sound_.Change(held, [](Voice& voice) { voice.pitch = 1; });
    Frames(4);
    EXPECT_FALSE(sound_.IsPlaying(held));
    // Plain, fast and held ran to their end. The loop was stopped by hand, which does not call
    // onFinished.
    EXPECT_EQ(finished, 3);
    EXPECT_THAT(sound_.TakePlayed(), testing::ElementsAre("plain", "fast", "held", "loop"));
    EXPECT_THAT(sound_.TakePlayed(), testing::IsEmpty());
}

TEST(SoundMixer, GroupsNest) {
    // Opens the protected LoudnessOf and the constructors of Sound to the test.
    struct Loudness : Sound {
        using Sound::LoudnessOf;
        using Sound::Sound;
    };
    const ManualClock clock(0);
    Loudness sound(clock);
    sound.AddGroup("BGM_USUALLY", "BGM");
    sound.SetGroupVolume("BGM", -20);
    // 6.0206 dB doubles the amplitude and the parent's -20 dB is a factor of 0.1, so with the
    // voice's own 0.5 the result is 2 * 0.1 * 0.5 = 0.1.
    sound.SetGroupVolume("BGM_USUALLY", 6.0206f);
    EXPECT_NEAR(sound.LoudnessOf({.group = "BGM_USUALLY", .volume = 0.5f}), 0.1, 1e-5);
    EXPECT_EQ(sound.LoudnessOf({.group = "SE"}), 1);
    EXPECT_EQ(sound.LoudnessOf({.group = "unknown"}), 1);
    // Volumes are held at -80 dB or above, and at that floor the group is fully silent: the
    // loudness is exactly 0, not 0.0001. Master also governs BGM_USUALLY, two levels below it.
    sound.SetGroupVolume("Master", -100);
    EXPECT_EQ(sound.GroupVolume("Master"), -80);
    EXPECT_EQ(sound.LoudnessOf({.group = "BGM_USUALLY"}), 0);
    EXPECT_EQ(sound.GroupVolume("unknown"), std::nullopt);
    // A parent must exist before a group is hung below it, which also keeps the groups free of
    // circles.
    EXPECT_THROW(sound.AddGroup("a", "unknown"), ArgumentError);
}

class SoundFileTest : public testing::Test {
protected:
    // The library already exists when this body runs, so the instruments must be read at a later
    // Load and not in its constructor.
    SoundFileTest() { Write("Sound/Instruments.yaml", "beep: { envelope: [0.001, 1, 1, 0.001] }"); }

    void Write(const std::string& name, std::string_view text) {
        fs::create_directories((home_.path() / name).parent_path());
        std::ofstream(home_.path() / name) << text;
    }
    // Counts how often the left channel rises from below zero to zero or above. A plain tone does
    // so once in each period, so over one second the count is its frequency in Hz.
    static int SwingsOf(const Samples& samples) {
        int swings = 0;
        for (std::size_t i = 2; i < samples.stereo.size(); i += 2)
            swings += samples.stereo[i - 2] < 0 && samples.stereo[i] >= 0;
        return swings;
    }

    // Must stand before library_, which takes its path, and is deleted after it.
    TemporaryFolder home_;
    SoundLibrary library_{home_.path()};
};

TEST_F(SoundFileTest, PlaysTheNotesOfARecipe) {
    // At 120 beats a minute the two beats of A4 last 1 s, which gives 440 swings. The peak of -6
    // dB is a factor of 0.501, so the loudest sample is near 16,416.
    Write("a.yaml", "{ tempo: 120, peak: -6, tracks: [ { play: beep, notes: 'A4:2' } ] }");
    const auto clip = library_.Load("a.ogg");
    ASSERT_TRUE(clip);
    EXPECT_NEAR(clip->seconds(), 1, 0.01);
    const Samples samples = clip->Render();
    std::int32_t loudest = 0;
    for (const std::int16_t sample : samples.stereo)
        loudest = std::max(loudest, std::abs(std::int32_t{sample}));
    EXPECT_NEAR(SwingsOf(samples), 440, 2);
    EXPECT_NEAR(loudest, 32'767 * 0.501, 50);

    // A render whose token is already stopped gives back no samples instead of a part of them.
    std::stop_source end;
    end.request_stop();
    EXPECT_TRUE(clip->Render(end.get_token()).stereo.empty());
}

TEST_F(SoundFileTest, WavesAndFiltersGiveTheTone) {
    // The resonant filters are tuned to a partial of the 220 Hz note, so that this partial
    // outweighs the rest: 1100 is the fifth, which a square wave has, and 4400 the twentieth of
    // the saw. Plain noise goes from below zero to above it with a chance of 1/2 * 1/2, and 44,100
    // / 4 is 11,025. The glide spends part of the note above its pitch, which adds swings to the
    // 220.
    const struct {
        const char* instrument;
        int swings;  // of a note of 220 Hz
    } rows[] = {{"wave: Triangle", 220},
                {"wave: Square, low: [1100], resonance: 9", 1100},
                {"wave: Saw, high: [4400], resonance: 9", 4400},
                {"wave: Noise", 11'025},  // up in every fourth sample
                {"wave: Noise, band: [1000], resonance: 50", 1000},
                {"glide: [12, 0.5]", 250}};
    for (const auto& row : rows) {
        // Each row writes the same file again, so the test needs Load to read it anew and not to
        // hand out the clip of an earlier row.
        Write("a.yaml", fmt::format("instruments: {{ own: {{ like: beep, {} }} }}\n"
                                    "tracks: [ {{ play: own, notes: 'A3:1' }} ]",
                                    row.instrument));
        // The tolerance is a tenth in whole numbers: 250 allows 25, which still tells the glide
        // from a steady 220.
        EXPECT_NEAR(SwingsOf(library_.Load("a")->Render()), row.swings, row.swings / 10) << row.instrument;
    }
}

TEST_F(SoundFileTest, ALoopHasNoSeam) {
    // The note begins near the end and rings on at the start: it is loudest between the two.
    Write("a.yaml",
          "{ beats: 1, tracks: [ { play: beep, from: 0.9, notes: 'A3:1/10' } ], instruments: "
          "{ beep: { envelope: [0.1, 1, 1, 0.3] } } }");
    const Samples samples = library_.Load("a")->Render();
    // The loop is exactly one beat of one second. What rings on past its end must be mixed into
    // the start and may not lengthen it.
    ASSERT_EQ(samples.stereo.size(), 2 * 44'100u);
    // Measures the step between two frames in the left channel, so its arguments count frames, not
    // values.
    const auto jump = [&](std::size_t from, std::size_t to) {
        return std::abs(samples.stereo[2 * to] - samples.stereo[2 * from]);
    };
    int widest = 0;
    for (std::size_t i = 1; i < 44'100; ++i) widest = std::max(widest, jump(i - 1, i));
    // 50 frames are about a quarter of a period at 220 Hz. If the first sample happens to cross
    // zero, the later one is near a crest, so the sum is large wherever the wave stands.
    EXPECT_GT(std::abs(samples.stereo[0]) + jump(0, 50), 1000);  // it does ring there
    // From the last frame back to the first, the step may be no wider than the widest step inside
    // the loop, else the repeat would click.
    EXPECT_LE(jump(44'099, 0), widest);
}

TEST_F(SoundFileTest, ARealFileComesBeforeARecipe) {
    Write("a.yaml", "{ tracks: [ { play: beep, notes: A4 } ] }");
    SF_INFO info{};
    // For writing, libsndfile takes rate, channels and format from here, so they are set before
    // sf_open.
    info.samplerate = 8000;
    info.channels = 1;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* file = sf_open((home_.path() / "a.ogg").c_str(), SFM_WRITE, &info);
    const std::vector<float> silence(4000);
    sf_writef_float(file, silence.data(), 4000);
    // Closing writes out the rest of the file, so it has to come before Load.
    sf_close(file);
    const auto clip = library_.Load("a.ogg");
    ASSERT_TRUE(clip);
    // 4000 frames at 8000 a second are 0.5 s, while the recipe's note would last 1 s. The one
    // channel is doubled to stereo, giving 8000 values, and the rate stays that of the file.
    EXPECT_EQ(clip->seconds(), 0.5);
    EXPECT_EQ(clip->Render().stereo.size(), 8000u);
    EXPECT_EQ(clip->Render().rate, 8000);
}

TEST_F(SoundFileTest, ABrokenFileIsNoSoundAndSaysWhy) {
    std::string logged;
    // Keeps the last entry alone. The callback refers to a local variable, so it must be
    // unsubscribed before the test returns.
    const std::int64_t subscription = SubscribeLog([&](const LogEntry& entry) { logged = entry.text; });
    Write("noise.ogg", "this is no sound");
    EXPECT_FALSE(library_.Load("noise.ogg"));
    EXPECT_THAT(logged, testing::HasSubstr("noise.ogg"));
    const struct {
        const char* text;
        const char* complaint;
    } rows[] = {
        {"tracks:\n- { play: beep, notes: 'A4 H4' }", "a.yaml:2: no such note: H4"},
        {"tracks:\n- { play: beep, notes: 'A4:0' }", "no such length: A4:0"},
        {"tracks:\n- { play: beep, notes: 'A4:1/0' }", "no such length"},
        {"tracks:\n- { play: beep, notes: 'A4:9999' }", "ten minutes"},
        {"tracks:\n- { play: horn, notes: A4 }", "no known instrument"},
        {"tracks:\n- { play: beep, notes: A4, colour: red }", "unknown word: colour"},
        {"tracks:\n- { play: beep, notes: A4, volume: .nan }", "volume must be"},
        {"beats: 2\ntracks:\n- { play: beep, notes: 'A4:3' }", "a.yaml:3: the track has 3 beats, the loop 2"},
        {"tempo: fast\ntracks: []", "a.yaml:1: tempo must be"},
        {"tracks: []", "no notes"},
        {"- 1", "a map is expected"},
        {"{", "a.yaml:1"},
        {"", "a map is expected"},
    };
    // Asks for a.ogg, which does not exist, so each Load falls back to a.yaml. A complaint names
    // the line where the text allows it.
    for (const auto& row : rows) {
        Write("a.yaml", row.text);
        logged.clear();
        EXPECT_FALSE(library_.Load("a.ogg")) << row.text;
        EXPECT_THAT(logged, testing::HasSubstr(row.complaint)) << row.text;
    }
    logged.clear();
    // A file that is not there, or a name that leads out of the folder, gives no clip and, unlike
    // a broken file, no log entry.
    EXPECT_FALSE(library_.Load("missing.ogg"));
    EXPECT_FALSE(library_.Load("../a.ogg"));
    EXPECT_EQ(logged, "");
    UnsubscribeLog(subscription);
}

TEST(SoundAssets, EveryRecipeIsSound) {
    const fs::path assets = fs::path(SOURCE_ROOT) / "assets";
    SoundLibrary library(assets);
    int count = 0;
    for (const auto& file : fs::recursive_directory_iterator(assets / "Sound")) {
        // Instruments.yaml holds the instruments for the recipes and is no sound itself.
        if (!file.is_regular_file() || file.path().filename() == "Instruments.yaml") continue;
        EXPECT_TRUE(library.Load(fs::relative(file.path(), assets).string())) << file.path();
        ++count;
    }
    // Without this the test would pass on an empty folder, having loaded nothing.
    EXPECT_GT(count, 0);
}

// OpenAL Soft numbers its sources from 1. The tests wait for their first voice before they start
// another, so this source belongs to it.
constexpr ALuint FIRST = 1;  // what the device plays first
// A voice gets its source in a Poll after its clip is rendered. Gives up after 5000 rounds of
// about a millisecond, and the expectations of the caller then fail.
void AwaitFirst(Sound& sound) {
    for (int i = 0; i < 5000 && !alIsSource(FIRST); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // it is still rendered
        sound.Poll();
    }
}

// Plays into a device that throws everything away.
TEST(OpenAlSound, FollowsTheVoices) {
    // Must be set before Open, because OpenAL Soft reads it when it looks for its drivers.
    setenv("ALSOFT_DRIVERS", "null", 1);
    ManualClock clock(0);
    const std::unique_ptr<Sound> sound = OpenAlSound::Open(clock);
    ASSERT_TRUE(sound);
    const auto shared = Clip("shared", 0.1);
    sound->Prepare(shared);
    sound->Prepare(nullptr);
    const std::int64_t loop = sound->Play({.clip = shared, .group = "BGM", .loop = true});
    AwaitFirst(*sound);
    // The exception is thrown while the clip is rendered and must not get out of Play, Poll or the
    // rendering itself.
    const auto broken = std::make_shared<SoundClip>(
        "broken", 9, [](std::stop_token) -> Samples { throw ArgumentError("a broken sound"); });
    sound->Play({.clip = broken});
    const std::int64_t held = sound->Play({.clip = shared, .pitch = 0, .pan = -1});
    sound->Play({.clip = Clip("forgotten while it is rendered", 100)});
    // Reaches the voice of the line before, whose id was dropped, taking ids to go up by one.
    sound->Stop(held + 1);
    // Short voices end while new ones begin, and the held voice switches between pitch 0 and 1.
    // The last round leaves BGM at -19 dB.
    for (int i = 0; i < 20; ++i) {
        clock.BeginFrame();
        sound->Poll();
        sound->Play({.clip = Clip("short", 0.05)});
        sound->Change(held, [&](Voice& voice) { voice.pitch = static_cast<float>(i % 2); });
        sound->SetGroupVolume("BGM", static_cast<float>(-i));
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    sound->Pause();
    sound->Resume();
    EXPECT_TRUE(sound->IsPlaying(loop));
    // OpenAL keeps an error until it is read, so this also covers earlier calls since the last
    // reading.
    EXPECT_EQ(alGetError(), AL_NO_ERROR);
    float loudness = 0;
    alGetSourcef(FIRST, AL_GAIN, &loudness);
    // 10 to the power of -19/20 is 0.112. The loop was alone when it began, so its share is 1 and
    // does not lower this.
    EXPECT_NEAR(loudness, 0.112F, 0.001F) << "-19 dB";
}

// A sound begins when all about it is set: else what is muted or held is heard for a moment.
TEST(OpenAlSound, WhatBeginsHeldHasNotBeenPlayed) {
    setenv("ALSOFT_DRIVERS", "null", 1);
    ManualClock clock(0);
    const std::unique_ptr<Sound> sound = OpenAlSound::Open(clock);
    ASSERT_TRUE(sound);
    const std::int64_t held = sound->Play({.clip = Clip("held", 1), .pitch = 0});
    AwaitFirst(*sound);
    const auto state = [] {
        ALint state = 0;
        alGetSourcei(FIRST, AL_SOURCE_STATE, &state);
        return state;
    };
    // AL_INITIAL is the state of a source that was never started; one started and then paused
    // would show AL_PAUSED.
    EXPECT_EQ(state(), AL_INITIAL);
    sound->Change(held, [](Voice& voice) { voice.pitch = 1; });
    // No Poll comes between, so Change itself must start the source.
    EXPECT_EQ(state(), AL_PLAYING);
}

// Whoever closes the game right after a change of scene waits for no music.
TEST(OpenAlSound, EndsWithoutWhatIsStillRendered) {
    setenv("ALSOFT_DRIVERS", "null", 1);
    ManualClock clock(0);
    std::unique_ptr<Sound> sound = OpenAlSound::Open(clock);
    ASSERT_TRUE(sound);
    bool wasUnwanted = false;
    // Prepare has to return while this still runs. The render ends when its token is stopped, or
    // after about five seconds, so a failure shows as a false flag and not as a test that hangs.
    sound->Prepare(std::make_shared<SoundClip>("music", 90, [&](const std::stop_token& unwanted) {
        for (int i = 0; i < 5000 && !unwanted.stop_requested(); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        wasUnwanted = unwanted.stop_requested();
        return Samples();
    }));
    // Must both ask the render to stop and wait until it has returned, since the render writes to
    // a local variable of this test.
    sound.reset();
    EXPECT_TRUE(wasUnwanted);
}

}  // namespace
}  // namespace engine

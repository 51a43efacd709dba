// What is playing, and how loud. All of it is worked out on the clock's real time, so that a game without
// a sound device, or without a window, goes on in just the same way.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Clock.h"
#include "engine/sound/SoundClip.h"

namespace engine {

struct Voice {
    std::shared_ptr<const SoundClip> clip = {};
    std::string group = {};  // of the mixer; one that does not exist leaves the sound as it is
    bool loop = false;
    float volume = 1;
    float pitch = 1;                        // also the speed; 0 holds the sound without ending it
    float pan = 0;                          // from -1, left, to 1
    double position = 0;                    // in seconds of the clip
    std::function<void()> onFinished = {};  // called from Poll when it has played to its end
    float share = 1;                        // of its loudness, set by Play
};

class Sound {
public:
    static constexpr float SILENCE = -80;  // decibels at which nothing is heard

    // The mixer begins with the groups "Master" and, below it, "BGM" and "SE".
    explicit Sound(const Clock& clock);
    virtual ~Sound() = default;

    // Lets the clip be heard at once when it is played; otherwise its first time begins a little late.
    virtual void Prepare(const std::shared_ptr<const SoundClip>& clip) {}

    // Starts a sound and gives its number. Without a clip nothing plays.
    std::int64_t Play(Voice voice);
    void Stop(std::int64_t voice);
    bool IsPlaying(std::int64_t voice) const { return voices_.contains(voice); }
    // None when it does not play. Its fields are changed by Change.
    const Voice* Find(std::int64_t voice) const;
    // Lets a function change how a sound plays; nothing happens when it does not.
    void Change(std::int64_t voice, const std::function<void(Voice&)>& change);

    // Volumes are in decibels, and a group's applies to all groups below it.
    void AddGroup(std::string name, std::string_view parent);
    std::optional<float> GroupVolume(std::string_view group) const;
    void SetGroupVolume(std::string_view group, float decibels);

    // Once a frame.
    virtual void Poll();

    // While the frame loop stands still.
    virtual void Pause() {}
    virtual void Resume() {}

protected:
    virtual void OnPlay(std::int64_t number, const Voice& voice) {}
    virtual void OnChange(std::int64_t number, const Voice& voice) {}
    virtual void OnEnd(std::int64_t number, bool stopped) {}

    // From 0 to 1 and above, the volumes of its groups included.
    float LoudnessOf(const Voice& voice) const;

private:
    // Less than 1 when the same clip has only just begun: twenty cards that open at once are no louder than a
    // few.
    float ShareOf(const Voice& voice) const;

    struct Group {
        std::string parent;
        float volume = 0;
    };
    struct Playing {
        Voice voice;
        std::int32_t startFrame;
    };

    const Clock& clock_;
    std::map<std::string, Group, std::less<>> groups_;
    std::map<std::int64_t, Playing> voices_;
    std::int64_t last_ = 0;
};

// Plays for nobody, and remembers the names of what it was given.
class RecordedSound : public Sound {
public:
    using Sound::Sound;

    // The clips played since the last call.
    std::vector<std::string> TakePlayed() { return std::exchange(played_, {}); }

protected:
    void OnPlay(std::int64_t, const Voice& voice) override { played_.push_back(voice.clip->name()); }

private:
    std::vector<std::string> played_;
};

}  // namespace engine

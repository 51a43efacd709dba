/*
 * Keeps the playing voices by number and moves them along by the clock, whether or not a device
 * plays them. Play, Change, SetGroupVolume, Stop and Poll alter this state first and then tell a
 * derived class through OnPlay, OnChange and OnEnd. Loudness is worked out on demand from the
 * voice and the chain of groups above it.
 */
#include "engine/sound/Sound.h"

#include <ranges>

#include "engine/Log.h"

namespace engine {

Sound::Sound(const Clock& clock)
    : clock_(clock), groups_{{"Master", {}}, {"BGM", {"Master"}}, {"SE", {"Master"}}} {}

std::int64_t Sound::Play(Voice voice) {
    // Counted even without a clip, so the caller gets a number that is never found as playing.
    ++last_;
    if (voice.clip) {
        // Worked out before the voice is stored, else it would find itself as the one that has
        // just begun.
        voice.share = ShareOf(voice);
        const auto playing = voices_.emplace(last_, Playing{std::move(voice), clock_.frameCount()}).first;
        OnPlay(last_, playing->second.voice);
    }
    return last_;
}

float Sound::ShareOf(const Voice& voice) const {
    constexpr double MOMENT = 0.08;  // seconds
    constexpr float SOFTER = 0.5F;
    // The newest comes first and has the smallest share, so sounds begun together get 1, 0.5, 0.25
    // and so on, which stays below 2 in sum.
    for (const auto& [number, playing] : voices_ | std::views::reverse) {
        const Voice& before = playing.voice;
        if (before.clip == voice.clip && !before.loop && before.position < MOMENT)
            return before.share * SOFTER;
    }
    return 1;
}

void Sound::Stop(std::int64_t voice) {
    if (voices_.erase(voice) > 0) OnEnd(voice, true);
}

const Voice* Sound::Find(std::int64_t voice) const {
    const auto found = voices_.find(voice);
    return found == voices_.end() ? nullptr : &found->second.voice;
}

void Sound::Change(std::int64_t voice, const std::function<void(Voice&)>& change) {
    const auto found = voices_.find(voice);
    if (found == voices_.end()) return;
    change(found->second.voice);
    OnChange(voice, found->second.voice);
}

void Sound::AddGroup(std::string name, std::string_view parent) {
    if (!groups_.contains(parent)) throw ArgumentError(fmt::format("no such mixer group: {}", parent));
    // A group that exists already keeps its parent and its volume.
    groups_.try_emplace(std::move(name), Group{std::string(parent)});
}

std::optional<float> Sound::GroupVolume(std::string_view group) const {
    const auto found = groups_.find(group);
    return found == groups_.end() ? std::nullopt : std::optional(found->second.volume);
}

void Sound::SetGroupVolume(std::string_view group, float decibels) {
    const auto found = groups_.find(group);
    if (found == groups_.end()) return;
    found->second.volume = std::clamp(decibels, SILENCE, 20.0f);
    for (const auto& [number, playing] : voices_) OnChange(number, playing.voice);
}

float Sound::LoudnessOf(const Voice& voice) const {
    float loudness = std::max(voice.volume, 0.0f) * voice.share;
    // Climbs until a name is not found, as with the empty parent of "Master". With BGM at -6 and
    // Master at -20 decibels the factor is about 0.5 * 0.1 = 0.05.
    for (auto group = groups_.find(voice.group); group != groups_.end();
         group = groups_.find(group->second.parent)) {
        const float volume = group->second.volume;
        loudness *= volume <= SILENCE ? 0 : std::pow(10.0f, volume / 20);
    }
    return loudness;
}

void Sound::Poll() {
    // Endings are gathered first, because callbacks may play or stop sounds and so change the map
    // being walked.
    std::vector<std::int64_t> ended;
    for (auto& [number, playing] : voices_) {
        auto& [voice, startFrame] = playing;
        if (startFrame == clock_.frameCount()) continue;  // this frame's time passed before the sound
        voice.position += clock_.unscaledDeltaTime() * std::max(voice.pitch, 0.0f);
        if (voice.position < voice.clip->seconds()) continue;
        if (voice.loop) {
            // Keeps what ran over the end: 2.03 in a clip of 2 seconds goes on at 0.03, so the
            // loop does not drift.
            voice.position = std::fmod(voice.position, voice.clip->seconds());
        } else {
            ended.push_back(number);
        }
    }
    for (const std::int64_t number : ended) {
        // Taken out before the callback, which therefore sees the sound as ended, while the voice
        // and its function live on until it returns.
        const auto playing = voices_.extract(number);
        if (playing.empty()) continue;  // stopped by an earlier callback
        OnEnd(number, false);
        if (const auto& onFinished = playing.mapped().voice.onFinished)
            Guarded("the end of a sound", onFinished);
    }
}

}  // namespace engine

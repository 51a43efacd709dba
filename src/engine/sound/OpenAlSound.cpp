/*
 * Gives each playing voice an OpenAL source and each clip one shared buffer. A clip is rendered on
 * a thread of its own, and a voice whose buffer is not there yet waits until Poll collects it and
 * starts the voice. Later changes reach the source through OnChange. The base class decides on the
 * clock when a voice ends; OnEnd then lets its source play out, while a stopped one is cut off at
 * once. Sources and buffers are freed in Poll, and what is left in the destructor.
 */
#include "engine/sound/OpenAlSound.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>

#include <numbers>

#include "engine/Log.h"

namespace engine {

std::unique_ptr<Sound> OpenAlSound::Open(const Clock& clock) {
    ALCdevice* device = alcOpenDevice(nullptr);
    if (device == nullptr) return nullptr;
    // Sounds are mixed for loudspeakers; a simulated head would only colour them.
    const ALCint attributes[] = {ALC_HRTF_SOFT, ALC_FALSE, 0};
    ALCcontext* context = alcCreateContext(device, attributes);
    if (context == nullptr || !alcMakeContextCurrent(context)) {
        alcDestroyContext(context);
        alcCloseDevice(device);
        return nullptr;
    }
    return std::unique_ptr<Sound>(new OpenAlSound(clock, device, context));
}

OpenAlSound::OpenAlSound(const Clock& clock, ALCdevice* device, ALCcontext* context)
    : Sound(clock), device_(device), context_(context) {}

OpenAlSound::~OpenAlSound() {
    // Renderings that heed the token end early, so the wait in the loop below is short. The wait
    // itself is needed: Fill calls OpenAL, and the context must outlive it.
    end_.request_stop();
    for (auto& [_, buffer] : buffers_) {
        if (buffer.filling.valid()) buffer.buffer = buffer.filling.get();
    }
    // Sources go before buffers, because OpenAL refuses to delete a buffer that a source still
    // holds.
    for (const auto& [_, source] : sources_) alDeleteSources(1, &source);
    alDeleteSources(static_cast<ALsizei>(fading_.size()), fading_.data());
    for (const auto& [_, buffer] : buffers_) alDeleteBuffers(1, &buffer.buffer);
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context_);
    alcCloseDevice(device_);
}

void OpenAlSound::Prepare(const std::shared_ptr<const SoundClip>& clip) {
    if (!clip) return;
    // Keys compare by owner and not by address, so a new clip at the address of a dead one gets
    // its own entry.
    Buffer& buffer = buffers_[clip];
    if (buffer.buffer != 0 || buffer.filling.valid()) return;
    buffer.filling = std::async(std::launch::async, Fill, clip, end_.get_token());
}

// The device copies the samples. Those of a piece of music would take longer than a frame.
ALuint OpenAlSound::Fill(const std::shared_ptr<const SoundClip>& clip, const std::stop_token& end) {
    Samples samples;
    // Without samples a buffer is still made. Its number is not 0, so voices waiting for the clip
    // do not wait for ever.
    Guarded("the rendering of a sound", [&] { samples = clip->Render(end); });
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, AL_FORMAT_STEREO16, samples.stereo.data(),
                 static_cast<ALsizei>(samples.stereo.size() * sizeof(std::int16_t)), samples.rate);
    return buffer;
}

void OpenAlSound::OnPlay(std::int64_t number, const Voice& voice) {
    Prepare(voice.clip);
    // This stays 0 until Poll has collected the rendering, even when the thread is already done.
    const ALuint buffer = buffers_.at(voice.clip).buffer;
    if (buffer != 0) {
        Start(number, voice, buffer);
    } else {
        waiting_.push_back(number);
    }
}

void OpenAlSound::Start(std::int64_t number, const Voice& voice, ALuint buffer) {
    ALuint source = 0;
    alGenSources(1, &source);
    // The voice goes on in Sound without a source: it still ends on the clock, and OnChange and
    // OnEnd find nothing to do for it.
    if (alGetError() != AL_NO_ERROR) return;  // more sounds at once than the device can play
    alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
    alSourcef(source, AL_MAX_GAIN, 16);  // else no sound could be louder than its clip
    sources_.emplace(number, source);
    // Sets all the rest and begins to play, as a new source is in the state AL_INITIAL.
    OnChange(number, voice);
}

void OpenAlSound::OnChange(std::int64_t number, const Voice& voice) {
    const auto found = sources_.find(number);
    if (found == sources_.end()) return;
    const ALuint source = found->second;
    alSourcei(source, AL_LOOPING, voice.loop ? AL_TRUE : AL_FALSE);
    alSourcef(source, AL_GAIN, LoudnessOf(voice));

    // The further to a side, the closer both loudspeakers of the clip stand to that side.
    constexpr float SIDE = std::numbers::pi_v<float> / 6;
    const float pan = std::clamp(voice.pan, -1.0f, 1.0f);
    // Angles count to the left. Pan 0 gives 30 and -30 degrees, pan 0.5 gives 0 and -30, and pan 1
    // puts both at -30.
    const float angles[] = {SIDE * (1 - 2 * std::max(pan, 0.0f)), -SIDE * (1 + 2 * std::min(pan, 0.0f))};
    alSourcefv(source, AL_STEREO_ANGLES, angles);

    ALint state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    // A source that has played out is in the state AL_STOPPED and is not begun again by a late
    // change.
    if (voice.pitch > 0) {
        alSourcef(source, AL_PITCH, voice.pitch);
        // Begins only when the volume is set: else a muted sound would be heard for a moment.
        if (state == AL_INITIAL || state == AL_PAUSED) alSourcePlay(source);
    } else if (state == AL_PLAYING) {
        alSourcePause(source);
    }
}

void OpenAlSound::OnEnd(std::int64_t number, bool stopped) {
    const auto source = sources_.extract(number);
    if (source.empty()) return;
    if (stopped) {
        alDeleteSources(1, &source.mapped());
    } else {
        fading_.push_back(source.mapped());
    }
}

void OpenAlSound::Poll() {
    using namespace std::chrono_literals;
    Sound::Poll();
    // The base class has just ended voices, so those no longer count as waiting below. Sources are
    // deleted here first, so that their buffers can go in the same call.
    std::erase_if(fading_, [](ALuint source) {
        ALint state = 0;
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        if (state == AL_PLAYING) return false;
        alDeleteSources(1, &source);
        return true;
    });
    for (auto& [clip, buffer] : buffers_) {
        if (buffer.filling.valid() && buffer.filling.wait_for(0s) == std::future_status::ready)
            buffer.buffer = buffer.filling.get();
    }
    std::erase_if(waiting_, [this](std::int64_t number) {
        const Voice* voice = Find(number);
        if (voice == nullptr) return true;
        const ALuint buffer = buffers_.at(voice->clip).buffer;
        if (buffer != 0) Start(number, *voice, buffer);
        return buffer != 0;
    });
    std::erase_if(buffers_, [](const auto& entry) {
        const auto& [clip, buffer] = entry;
        // An entry still being rendered stays, since destroying its future would block the frame
        // until the thread is done.
        if (!clip.expired() || buffer.buffer == 0) return false;
        alDeleteBuffers(1, &buffer.buffer);
        return alGetError() == AL_NO_ERROR;  // else a source still plays it
    });
}

void OpenAlSound::Pause() {
    alcDevicePauseSOFT(device_);
}

void OpenAlSound::Resume() {
    alcDeviceResumeSOFT(device_);
}

}  // namespace engine

// Lets the sounds be heard.
#pragma once

#include <AL/al.h>
#include <AL/alc.h>

#include <future>
#include <map>
#include <memory>

#include "engine/sound/Sound.h"

namespace engine {

class OpenAlSound : public Sound {
public:
    // None when this machine has no sound device.
    static std::unique_ptr<Sound> Open(const Clock& clock);

    ~OpenAlSound() override;

    void Prepare(const std::shared_ptr<const SoundClip>& clip) override;
    void Poll() override;
    void Pause() override;
    void Resume() override;

protected:
    void OnPlay(std::int64_t number, const Voice& voice) override;
    void OnChange(std::int64_t number, const Voice& voice) override;
    void OnEnd(std::int64_t number, bool stopped) override;

private:
    // A clip's samples: rendered aside when it is first asked for, then kept as long as anybody has the clip.
    struct Buffer {
        std::future<ALuint> filling;
        ALuint buffer = 0;
    };

    OpenAlSound(const Clock& clock, ALCdevice* device, ALCcontext* context);
    static ALuint Fill(const std::shared_ptr<const SoundClip>& clip, const std::stop_token& end);
    void Start(std::int64_t number, const Voice& voice, ALuint buffer);

    ALCdevice* device_;
    ALCcontext* context_;
    std::stop_source end_;  // ends what is still rendered when this goes
    std::map<std::weak_ptr<const SoundClip>, Buffer, std::owner_less<>> buffers_;
    std::map<std::int64_t, ALuint> sources_;
    std::vector<std::int64_t> waiting_;  // voices whose clip is still rendered
    std::vector<ALuint> fading_;         // ended on the clock, with a last bit still to be heard
};

}  // namespace engine
